global using System.Numerics;
global using Torvik.Quenbar.Engine.Content;
global using Torvik.Quenbar.Engine.Drawing;
global using Torvik.Quenbar.Engine.Loop;
global using Torvik.Quenbar.Engine.Messages;
global using Torvik.Quenbar.Engine.Storage;
