/*
 * Declares an empty interface, which asks nothing of its implementers.
 */
namespace Torvik.Quenbar.Engine.Figures;

interface IPlaceholder;
