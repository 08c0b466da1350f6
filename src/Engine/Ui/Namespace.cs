/*
 * Declares an interface without members, so implementing it demands nothing.
 */
namespace Torvik.Quenbar.Engine.Ui;

interface IPlaceholder;
