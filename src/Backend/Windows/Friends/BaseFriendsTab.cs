using Nimbo.Core;

namespace Nimbo.UI;

public sealed class BaseFriendsTab : BaseTab<string>
{
    public FriendsTabTitle TabTitle;

    protected override void OnStart() => TabObject = TabTitle.ToString();
}
