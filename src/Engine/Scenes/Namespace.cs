/*
 * Holds one interface without members, so implementing it demands nothing.
 */
namespace Torvik.Quenbar.Engine.Scenes;

interface IPlaceholder;
