/*
 * Declares an empty interface, which asks nothing of a class that implements it.
 */
namespace Torvik.Quenbar.Engine.Motion;

interface IPlaceholder;
