/*
 * Declares one interface without members, so implementing it demands nothing.
 */
namespace Torvik.Quenbar.Engine.Input;

interface IPlaceholder;
