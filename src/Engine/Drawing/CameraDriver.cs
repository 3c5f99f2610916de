namespace ZarnEngine;

/// <summary>Lets virtual cameras move the camera on its object; while it is off, the game moves it itself.</summary>
public sealed class CameraDriver : Component;
