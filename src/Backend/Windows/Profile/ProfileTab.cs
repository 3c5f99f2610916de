using Nimbo.Core;

namespace Nimbo.UI;

public sealed class ProfileTab : BaseTab<string>
{
    public ProfileSection TabTitle;

    protected override void OnStart() => TabObject = TabTitle.ToString();
}
