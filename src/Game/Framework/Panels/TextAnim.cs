using System.Collections;

namespace ZarnStudios.UIBase;

/// <summary>Types texts on a label, letter by letter, one text after another. Its pauses ignore the game's time scale.</summary>
public class TextAnim : Component
{
    [Authored]
    TextLabel _textLabel = null!;

    [Authored]
    public string[] stringArray = [];

    /// <summary>In seconds.</summary>
    [Authored]
    float timeBtwnChars = 0.05f;

    [Authored]
    float timeBtwnWords = 1f;

    /// <summary>Set by other components to complete the current text at once. The next text is typed letter by letter again.</summary>
    [Runtime]
    public bool completeCheck;

    [Runtime]
    public bool completed;

    [Runtime]
    public bool started;

    [Runtime]
    int i;

    [Runtime]
    Routine? typing;

    public void SetUp(TextLabel label, float secondsBetweenLetters, float secondsBetweenTexts)
    {
        _textLabel = label;
        timeBtwnChars = secondsBetweenLetters;
        timeBtwnWords = secondsBetweenTexts;
    }

    /// <summary>Starts again with the first text.</summary>
    public void Init()
    {
        completed = false;
        i = 0;
        EndCheck();
    }

    /// <summary>Types the current text and all after it, if there are any.</summary>
    public void EndCheck()
    {
        StopRoutine(typing);
        if (i < stringArray.Length)
            typing = StartRoutine(TypeOut());
    }

    IEnumerator TypeOut()
    {
        for (; i < stringArray.Length; i++)
        {
            _textLabel.Text = stringArray[i];
            started = true;
            var total = _textLabel.CharacterCount;
            for (var visible = 0; ; visible++)
            {
                if (completeCheck || visible >= total)
                {
                    completed = true;
                    visible = total;
                }
                _textLabel.VisibleCharacters = visible;
                if (visible == total)
                    break;
                yield return Wait.RealSeconds(timeBtwnChars);
            }
            yield return Wait.RealSeconds(timeBtwnWords);
            completeCheck = false;
        }
    }
}
