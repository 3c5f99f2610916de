using System.Numerics;
using ZarnCharacter;

namespace WorldTests;

public class RoomCoverTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Characters_can_hide_anywhere_along_a_cover(bool isBank)
    {
        const float radius = 0.25f;
        const float crouchingHead = 0.8f;
        const float standingHead = 1.6f;
        using var game = new TestGame();
        var rooms = new SceneObject("Rooms");
        if (isBank)
            Bank.BuildInside(rooms.Transform);
        else
            PoliceStation.BuildInside(rooms.Transform);
        game.Frames(2);
        var covers = rooms.GetComponentsInChildren<Cover>();
        Assert.NotEmpty(covers);
        var found = new Collider?[1];
        foreach (var cover in covers)
        foreach (var share in (float[])[0.1f, 0.5f, 0.9f])
        {
            var head = cover.IsTall ? standingHead : crouchingHead;
            var along = Vector3.Lerp(cover.LeftCorner(cover.Bottom), cover.RightCorner(cover.Bottom), share);
            var feet = cover.ClosestPointTo(along, 0f, -radius - 0.05f);
            Assert.True(CanStandAt(feet), $"Nobody can stand at {feet}.");
            Assert.True(
                Physics.Raycast(feet + head * Vector3.UnitY, cover.Forward, out _, 2f * radius, 1 << Layers.Ground),
                $"Nothing protects a character at {feet}."
            );
        }

        bool CanStandAt(Vector3 feet)
        {
            var (low, high) = (feet + 0.4f * Vector3.UnitY, feet + 1.5f * Vector3.UnitY);
            return Physics.Raycast(low, -Vector3.UnitY, out _, 0.5f, 1 << Layers.Ground)
                && Physics.OverlapCapsule(low, high, radius, found, 1 << Layers.Ground) == 0;
        }
    }
}
