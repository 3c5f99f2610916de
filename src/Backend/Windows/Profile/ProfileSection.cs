namespace Nimbo.UI;

public enum ProfileSection
{
    INFO = 0,
    AVATAR = 1,
}
