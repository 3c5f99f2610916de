namespace Nimbo.UI;

/// <summary>A daily or weekly task with what it gives and the button to collect it.</summary>
public sealed partial class ProfileTasksUI : BaseTaskUI<NimboProfileTask>
{
    [Authored] public ProfileTaskSlot profileTaskSlot = null!;
    [Authored] public Transform root = null!;

    [Runtime] public IProfileTasks ProfileTask { get; private set; } = null!;
    [Runtime] public List<ProfileTaskSlot> profileTaskSlotList = [];
    /// <summary>So that a second tap doesn't collect twice.</summary>
    [Runtime] bool isCollecting;

    public override Phrase LockText => Task is { } task ? TasksTXTHandler.GetLockText(task.LockLevel, task.LevelFilter) : Phrase.Empty;
    public override Phrase NotCompleteText => "Task not yet completed";
    public override Phrase CompleteText => "Task completed!";

    protected override void OnInit()
    {
        base.OnInit();
        ProfileTask = NimboModule.Get<NimboProfileTasksModule>();
    }

    public override void Display(NimboProfileTask task)
    {
        base.Display(task);
        isCollecting = false;
        Display();
    }

    /// <summary>What the task gives; the row may have shown another one before.</summary>
    public void Display()
    {
        foreach (var slot in profileTaskSlotList) slot.SceneObject.SetActive(false);
        if (Task?.Reward is not { } reward) return;
        var next = 0;
        foreach (var id in (reward.BundledItems ?? []).Concat(reward.Lootboxes ?? []))
        {
            var items = NimboModule.Get<NimboItemsModule>();
            var (thing, count) = items.AllLootboxes.Find(box => box.ItemID == id)?.SingleThing() ?? (id, "1");
            if (items.GetFromCache(thing) is { } item) Fill(next++, AvatarUtils.GetSprite(item), item.DisplayName, count);
        }
        foreach (var (code, amount) in reward.BundledVirtualCurrencies ?? [])
            if (CurrencyPanel.Instance.Alive() is { } money)
                Fill(next++, money.GetCurrencyIcon(code), money.GetCurrencyName(code), PriceConvert.PriceConverter(amount));
    }

    /// <summary>Without a button its place belongs to the words.</summary>
    public override void DrawButtons(bool isLocked, bool isCompleted, bool rewardAvailable)
    {
        base.DrawButtons(isLocked, isCompleted, rewardAvailable);
        RewardBt.Transform.Parent!.SceneObject.SetActive(RewardBt.ActiveSelf || CompleteBtn.ActiveSelf);
    }

    public override void OnAddPoint() => ProfileTask.AddTaskPoints(Task!, 1, Redraw);

    public override void GetRewards()
    {
        if (isCollecting || Task is not { } task) return;
        isCollecting = true;
        ProfileTask.PickupTaskReward(task.PoolID, task.ID, answer =>
        {
            isCollecting = false;
            if (!answer.IsSuccess) new PopupViewer().ShowFabError(answer.Error!);
            Redraw(answer);
        });
    }

    /// <summary>By then the row may show another task.</summary>
    void Redraw(NimboModifyProfileTaskPointsResult answer)
    {
        if (!IsDestroyed && answer is { IsSuccess: true, Task: { } task } && task.ID == Task?.ID) Display(task);
    }

    void Fill(int index, Sprite? icon, string name, string count)
    {
        if (index == profileTaskSlotList.Count)
            profileTaskSlotList.Add(SceneObject.Instantiate(profileTaskSlot.SceneObject, root).GetComponent<ProfileTaskSlot>()!);
        var slot = profileTaskSlotList[index];
        slot.SceneObject.SetActive(true);
        slot.stageImage.Sprite = icon;
        slot.stageImage.Enabled = icon;
        slot.valueText.Say(name);
        slot.countText.Text = count;
    }
}
