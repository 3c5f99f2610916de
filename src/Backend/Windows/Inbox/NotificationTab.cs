using Nimbo.Core;

namespace Nimbo.UI;

public sealed class NotificationTab : BaseTab<NotificationMenu>;
