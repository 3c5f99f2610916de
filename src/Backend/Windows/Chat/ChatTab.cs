using Nimbo.Core;

namespace Nimbo.UI;

public sealed class ChatTab : BaseTab<string>;
