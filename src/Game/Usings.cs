// What nearly every file of the game needs. Everything else is named where it is used.
global using Drayline.Core;
global using R3;
global using Velmora.Debugging;
global using Velmora.Engine;
global using Velmora.Engine.Reactive;
global using Velmora.Engine.Scenes;
global using Velmora.Services.Logging;
global using Velmora.Utils;
