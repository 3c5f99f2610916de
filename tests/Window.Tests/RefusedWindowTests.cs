namespace WindowTests;

public class RefusedWindowTests
{
    /// <summary>
    /// Some old graphics cards, remote desktops, and virtual machines lack the required OpenGL version. Opening a window there would end
    /// the process without a message.
    /// </summary>
    [WindowFact]
    public async Task Missing_OpenGL_support_is_reported()
    {
        if (!WindowFactAttribute.HasHiddenDisplay)
            return; // Only the hidden display's driver obeys the variable.
        var folder = Directory.CreateTempSubdirectory("window-test-").FullName;
        var (exitCode, errors) = await PlayedProgram.RunIn(folder, "picture-check", "wait 0.1", [], ("MESA_GL_VERSION_OVERRIDE", "2.1"));
        Assert.Contains("The game can't open its window: the graphics driver offers no OpenGL 3.3.", errors);
        Assert.Equal(2, exitCode);
        Directory.Delete(folder, recursive: true);
    }
}
