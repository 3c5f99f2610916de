namespace ZarnContent;

/// <summary>
/// Conversations of simulated players in the public chats. Two speakers take turns. Placeholders in braces are filled in once for the whole
/// conversation.
/// </summary>
static class Conversations
{
    public static List<string[]> Public =>
        [
            // Cars and their prices.
            [
                "Finally bought the {car}. {price} gone in one second.",
                "Congrats! What will you do with it first?",
                "Paint it. Priorities.",
            ],
            ["Is the {car} worth {price}?", "If you race class {class}, yes. Put tyres on it before anything else."],
            ["{car} or {othercar}?", "I had both. {car} for the stopwatch, {othercar} for the smile."],
            ["My {mycar} and I are having a good day.", "Mine refuses to turn left. Only left."],
            ["Haven't driven my {othercar} for a week. It looks at me.", "Take it round the lake. You owe it that."],
            ["How does the {car} sound so good?", "Exhaust level three. Trust me."],
            ["The {car} is class {class}, right?", "Right. Check the points before you enter, upgrades count too."],
            ["I keep looking at the {car} in the showroom.", "That is how it starts.", "It is only {price}. ONLY."],
            ["Anybody else think the {othercar} looks better in white?", "Everything looks faster in white.", "Except mine."],
            ["Saving for the {car}. Three more wins, I think.", "Do the daily tasks as well, they add up."],
            ["{mycar} gang, where are you?", "Here. Both of us."],
            ["Upgraded the gearbox of my {mycar}. Shifts like butter now.", "Gearbox is the most underrated part of all."],
            ["What is the best first car after the starter?", "Rivo RS. Cheap, honest, turns when you ask it to."],
            ["Spent everything on rims again.", "How much did that slow you down?", "Emotionally? Not at all."],
            ["If I had {price} I would buy the {car} tomorrow.", "If I had {price} I would fix what I already own."],
            ["Somebody overtook me in a Bolla 600 today.", "In a Bolla? Were you parked?", "I don't want to talk about it."],
            ["The Dunaraid is not a car, it is a wall with an engine.", "Walls don't do that to my tyres."],
            ["Test drove the {car} on the {place} layout in my head all day.", "And?", "Won by half a lap."],
            ["Is nitro worth it on a small car?", "On the straights, always. In the bends it only makes you arrive at the barrier sooner."],
            ["{othercar}, engine or tyres first?", "Tyres. Power is no use when you are facing backwards."],
            // Places and their turns.
            ["Anybody got a trick for {spot} in {place}?", "Brake earlier than you want, then get out of it earlier than they do."],
            ["Lost two seconds at {spot} again. Every. Single. Lap.", "Look where you want to go, not at what you will hit."],
            ["{place} tonight?", "After my parking practice. Yes, I am serious."],
            ["Which one do you like better, {place} or {otherplace}?", "{place} for the view, {otherplace} for the points."],
            ["Did a clean lap at {place}. No scratches!", "Pictures or it was a dream.", "It was a bit dreamy."],
            ["What do you drive at {place}?", "A {suited}. It does what I mean, not what I do."],
            ["I love {spot} in {place}.", "I love it too. My front bumper doesn't."],
            ["{place} at that hour looks unreal.", "I crashed because I was looking at the light."],
            ["The rivals at {place} are quick today.", "They brake late but they leave the inside open. Use it."],
            ["Took the {suited} to {place}. That just works.", "What did you pay for it?", "{suitedprice}. Worth it after two wins."],
            ["Kaltmoor in the morning, windows down.", "It is four degrees up there.", "Worth it."],
            ["The tunnel in Kaltmoor makes every engine sound expensive.", "Even mine sounded like I know what I am doing."],
            ["Port Ardin at night is the best thing in this game.", "Wet cobbles, shop lights and no grip. Perfect."],
            ["I jumped the table in the quarry with all four wheels straight.", "And the landing?", "We don't judge landings."],
            ["How do you not slide off the dam in Redstone?", "Slower in, and keep a bit of throttle. Lifting makes it worse."],
            ["That long straight in Marlow is made for nitro.", "Save half for the way out of the hairpin."],
            ["First bend in Marlow, four cars, one gap.", "And you went for it?", "I am writing this from the gravel."],
            ["Quay wall in Port Ardin: 1. Me: 0.", "It is 14 to 0 for me. You get used to it."],
            ["Why does everybody brake at {spot}?", "Because we remember last time."],
            ["New plan for {place}: follow somebody fast and do what they do.", "You followed me yesterday. How did that go?", "Poorly."],
            ["Can you see the castle from the pass?", "From the village, yes. Not at 160 though."],
            ["Anyone else stop at the lake in Marlow just to look?", "In the middle of a race, once. Came fourth. No regrets."],
            // Racing.
            ["Won by a bumper. My hands are shaking.", "Those are the best ones."],
            ["Somebody pushed me off in the last bend. No hard feelings.", "Some hard feelings.", "Fine, some."],
            ["What is quicker, drifting or gripping?", "Gripping. But ask me again when somebody is watching."],
            ["I always lose the start.", "Throttle before green, but not all of it. Spinning wheels look good and go nowhere."],
            ["Second place AGAIN.", "Second is the first one who gets to learn something."],
            ["How do I keep the inside line with three cars around me?", "Be there first. That is the whole secret."],
            ["Racing with the cockpit camera is a different game.", "A shorter one, in my case."],
            ["Anyone using a gamepad? Worth it?", "Small steering corrections get much easier. I would not go back."],
            ["I brake with the handbrake.", "I can hear that from here."],
            ["Personal best today!", "How much?", "Three tenths. I told everybody."],
            ["What do you do when the car slides?", "Off the brake, eyes up, small movements. And breathe."],
            ["Reset button or fight your way back?", "Reset. Pride costs more time."],
            ["Three laps felt like thirty.", "Class GT?", "Class GT."],
            ["I lifted where I should not have lifted.", "We have all been there. Some of us live there."],
            ["Manual or automatic gears?", "Automatic to learn the road, manual when you know it."],
            // Money, parts, boxes, tasks.
            ["The wheel gave me gold! Fifteen!", "It gave me four hundred cash. Again.", "The wheel knows."],
            ["Where do you get pistons? I need six.", "Boxes and levels. Or buy the missing two, it is cheaper than waiting."],
            ["Silver box: eight parts and a booster!", "I opened three and got rubber.", "Rubber is important."],
            ["What do you do with all the cogs?", "Gearbox. Then you need more cogs."],
            ["Daily tasks done before lunch.", "The five kilometres do themselves. The two wins don't."],
            ["Anybody else keep gems and never spend them?", "I am saving for the Oblivio. Sixty gems, one day."],
            ["Do boosters add up?", "No, only the strongest counts. Use them one after the other."],
            ["{event} is my favourite.", "Mine too. I clear my evening for it."],
            ["When is the next {event}?", "Look at the events page, there is a countdown."],
            ["Season pass level up! Got parts.", "Free side or premium?", "Free. I am patient."],
            ["I should save money.", "You say that every day.", "And every day I mean it."],
            ["Is a gold box worth waiting three hours?", "Put it on before you go to race and it feels like nothing."],
            ["Bought a car to earn the parts for my other car.", "That is called a business."],
            ["How much does a win pay in class C?", "About four thousand with everything. D is about half of that."],
            ["I have 45 gold and no plan.", "Keep it until something is one piece short. That day comes."],
            // Parking.
            ["Parking level three broke me.", "Mirror first, then steering. Slower than you think."],
            ["Who designed that loading dock at night?", "Somebody who can park."],
            ["Up to the roof with two seconds left!", "I scratched the last pillar. It counts, right?", "It counts in my heart."],
            ["Parking pays better than I thought.", "And nobody pushes you off."],
            ["Between the pillars with the Saetto. I held my breath.", "I closed my eyes. Don't do that."],
            ["Backwards into the bay, first try.", "Witnesses?", "You."],
            // Looks.
            ["Matte or shiny?", "Shiny. I need to see my mistakes."],
            ["New wing on the {mycar}. Does nothing, looks like everything.", "At speed it presses a little. Tell yourself that."],
            ["Green car, gold rims. Thoughts?", "Brave."],
            ["I spent an hour on the colour and a minute on the race.", "And which one are you happier with?", "The colour."],
            ["Somebody had exactly my paint in the last race.", "Great minds. Or the same sale."],
            // Small talk.
            ["Evening everyone.", "Hey. Pull up a tyre, sit down."],
            ["One more race and then I stop.", "That is what you said four races ago."],
            ["Quiet tonight.", "Everybody is in Port Ardin pretending they can drift."],
            ["Is it only me or are we all getting faster?", "It is only you. Please slow down."],
            ["I need a new nickname.", "Too late, we know you now."],
            ["What is everybody driving today?", "{mycar}. Still. Always."],
            ["Back from a break. What did I miss?", "Three crashes, two of them mine."],
            ["Coffee, then {place}.", "Wrong order if you ask my lap times."],
            ["Somebody teach me to be patient in the first bend.", "Think of the repair. Oh wait, there is none. Go for it."],
            ["Good races today, thanks to all who left me room.", "You are welcome. It was not on purpose."],
            ["My level bar is one millimetre from full.", "One parking level and you are there."],
            ["Who is top of the week?", "Not me. I looked twice."],
            ["Passed two people on the board this evening.", "One of them was me. I saw that."],
            ["I will catch you on the leaderboard.", "I have the {mycar} and a full evening. Try."],
        ];

    /// <summary>Additional conversations between the members of a clan.</summary>
    public static List<string[]> InClan =>
        [
            ["Anybody need tyre parts? I keep getting them.", "Into the chest, please. Somebody always does."],
            ["Has anyone looked at the clan tasks today?", "I am on it. Slowly, but on it."],
            ["Who is up for {place} later?", "Me. Save me a place in the second row."],
            ["Should we take more members?", "If they are nice and can share a chest."],
            ["I only drive for the clan tasks now.", "And for the {mycar}.", "And for the {mycar}."],
            ["Is there anything a new one should know?", "Give what you don't need, take what you do. That is all."],
            ["Next clan level is not far. I can feel it.", "It is about the kilometres, not the feeling."],
            ["I drove ten kilometres only for the task.", "In circles?", "Beautiful circles."],
            ["What is our badge supposed to be?", "Speed. Or a potato. Opinions differ."],
            ["Good clan. Good people. Slow cars.", "Speak for your own car."],
            ["If anybody has a gearbox part to spare, I would not say no.", "Look into the chest first. If not, soon."],
            ["I like it here. Nobody shouts.", "We shout at our own cars."],
            ["One win each tonight, and the task looks much better.", "Deal."],
            ["I will park for the clan today.", "Heroes come in many forms."],
            ["Does the clan have a favourite place?", "{place}. Ask anybody. Well, ask me."],
        ];

    /// <summary>Messages from a member who has just put {gift} into the clan's chest.</summary>
    public static List<string> GiftMessages =>
        [
            "Left something in the chest: {gift}.",
            "{gift} is in the chest, if somebody needs it.",
            "I had one {gift} too many. It is in the chest now.",
            "For the chest: {gift}. You are welcome.",
        ];

    /// <summary>Messages from a new member.</summary>
    public static List<string> NewMemberMessages =>
        [
            "Hello everybody! Thanks for letting me in.",
            "Hi! Happy to be here. I drive a {mycar}, slowly but with style.",
            "Hey all. Is there anything I can do for the tasks?",
            "Hello! I have some spare parts, I will put them into the chest.",
            "Thanks! {myplace} is my home, in case you need me.",
            "Hi. New here. Where do we keep the coffee?",
        ];

    public static List<string> Greetings =>
        [
            "Hey {you}! How did your races go today?",
            "{you}, I just did {place} in the {mycar}. You should have seen {spot}.",
            "Hi! Have you seen the {car}? {price}. I am thinking about it.",
            "Are you racing tonight?",
            "I saw you on the leaderboard. Nice!",
            "Question for an expert: {car} or {othercar}?",
            "Hey, I have some spare parts. Tell me if you need any.",
            "{you}! {otherplace} is fun today. Have a look.",
            "You passed me this week. I noticed.",
            "Hello! What are you driving at the moment?",
        ];
}
