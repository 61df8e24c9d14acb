/*
 * Builds the fixed list of achievements as static fields, whose initialisers run in the order of
 * the rows before the list is first read. Each constructor call looks up the title and
 * description, derives the flags and the platform name from the scope and the bit, and adds the
 * object to the list behind GetAll. The row with bit 0 therefore creates that list, and row order
 * is list order. The texts are looked up just once, into readonly strings. The static using lets a
 * row name its scope without the enum's name.
 */
using static vantor.engine.Achievement.Scope;

namespace vantor.engine;

// Columns: bit, ident, points, title and description, and in some rows the scope and the standaloneDescription. The
// settings contain the bits, so do not change them. Bit 29 is not used.
public partial class Achievement
{
    // csharpier-ignore-start
    public static readonly Achievement pistachio_factory = new(0, nameof(pistachio_factory), 5, "Super squirrel", "Build a pistachio factory");
    /// <summary>
    /// With no scope given, both flags stay false and playIdent comes from the bit, padded to two
    /// digits: 1 gives tarsovin_achieve01. Renaming the field changes iOSIdent through nameof,
    /// while changing the bit changes both ordinalValue and playIdent.
    /// </summary>
    public static readonly Achievement ancient_temple = new(1, nameof(ancient_temple), 5, "Let the dead sleep", "Leave an ancient discovery undisturbed");
    public static readonly Achievement sports_league = new(2, nameof(sports_league), 5, "The glorious game", "Fund a new sports league");
    public static readonly Achievement juice_factory = new(3, nameof(juice_factory), 5, "Juice for everyone", "Build a pomegranate juice factory");
    public static readonly Achievement desert_storm = new(4, nameof(desert_storm), 5, "Desert Storm", "Allow a Coalition Soldier unit to be withdrawn for a time");
    public static readonly Achievement arrest_chief = new(5, nameof(arrest_chief), 5, "I Am The Law", "Arrest an abusive police chief");
    public static readonly Achievement basic_right = new(6, nameof(basic_right), 5, "Basic Right", "Engage the critics of new women's rights laws");
    public static readonly Achievement welcome_home = new(7, nameof(welcome_home), 5, "Welcome home", "Give refugees land to settle on");
    public static readonly Achievement reject_peace = new(8, nameof(reject_peace), 5, "Nope", "Reject a final peace deal");
    public static readonly Achievement hold_elections = new(9, nameof(hold_elections), 5, "Have your say", "Hold a full election that the Insurgents do not disrupt");
    public static readonly Achievement accusation = new(10, nameof(accusation), 5, "Out of the Shadows", "Publicly accuse a rival country of supporting Insurgents, and get away with the risk");
    public static readonly Achievement military_surge = new(11, nameof(military_surge), 5, "Surge", "Order a surge of Coalition Soldiers");
    /// <summary>
    /// The 94% is only part of a translation key, and no field holds it. Editing the number here
    /// changes which translation is looked up, not a limit that code could read from this object.
    /// </summary>
    public static readonly Achievement inflation_high = new(12, nameof(inflation_high), 5, "Western Conspiracy!!", "Push Inflation above 94%");
    public static readonly Achievement corruption_high = new(13, nameof(corruption_high), 5, "Money makes the world go round", "Let Corruption rise above 70%");
    public static readonly Achievement no_peace_win = new(14, nameof(no_peace_win), 30, "Peace is for wimps", "Win a game without a peace deal");
    public static readonly Achievement reputation_high = new(15, nameof(reputation_high), 20, "How dare you question ME", "Win a game with more than 100 Reputation");
    /// <summary>
    /// NotInCampaigns sets blockDuringCampaign but leaves multiplayer false, so this row still gets
    /// its own platform name, tarsovin_achieve16.
    /// </summary>
    public static readonly Achievement all_maps = new(16, nameof(all_maps), 10, "Well travelled", "Win a game on every standard map", NotInCampaigns, "Win on the first five maps");
    /// <summary>
    /// The argument is named in order to skip the scope, which stays AnySinglePlayerGame. Passed by
    /// position, the string would land in the scope parameter and not compile.
    /// </summary>
    public static readonly Achievement all_governors = new(17, nameof(all_governors), 10, "Everything is Awesome", "Win a game with every standard governor", standaloneDescription: "Win with the first five governors");
    /// <summary>
    /// Casual, Normal and Brutal have separate bits, 18 to 20, and nothing in the table links them.
    /// A win that should count for an easier row too has to complete that row as well.
    /// </summary>
    public static readonly Achievement casual_win = new(18, nameof(casual_win), 10, "Persistent Person", "Beat every standard map with every governor on Casual difficulty", NotInCampaigns, "Beat the first five maps with every governor on Casual difficulty");
    public static readonly Achievement normal_win = new(19, nameof(normal_win), 30, "Successful Strategist", "Beat every standard map with every governor on Normal difficulty", NotInCampaigns, "Beat the first five maps with every governor on Normal difficulty");
    /// <summary>
    /// 50 is the highest number of points in the table; the rows range from 5 to 50.
    /// </summary>
    public static readonly Achievement brutal_win = new(20, nameof(brutal_win), 50, "Glorious Genius", "Beat every standard map with every governor on Brutal difficulty", NotInCampaigns, "Beat the first five maps with every governor on Brutal difficulty");
    /// <summary>
    /// The default scope leaves blockDuringCampaign false, so a win inside a campaign is not ruled
    /// out here, unlike in the rows about every standard map.
    /// </summary>
    public static readonly Achievement first_win = new(21, nameof(first_win), 10, "COIN King", "Win a game");
    public static readonly Achievement first_lose = new(22, nameof(first_lose), 5, "Harder than it looks", "Lose a game");
    public static readonly Achievement no_national_soldiers = new(23, nameof(no_national_soldiers), 10, "Pacifist", "Win a game without training National Soldiers");
    public static readonly Achievement full_house = new(24, nameof(full_house), 10, "Full House", "Unlock every advisor");
    public static readonly Achievement tanks = new(25, nameof(tanks), 5, "Tanks!", "Win a game as the Tank Commander");
    public static readonly Achievement tanks_brutal = new(26, nameof(tanks_brutal), 10, "Tanks very much!", "Win a game as the Tank Commander on Brutal difficulty");
    /// <summary>
    /// The flag blocks this row during a campaign even if the map played there is the right one.
    /// </summary>
    public static readonly Achievement caves = new(27, nameof(caves), 5, "Dark holes", "Beat Black Caves on any difficulty", NotInCampaigns);
    public static readonly Achievement caves_brutal = new(28, nameof(caves_brutal), 10, "Demon's holes", "Beat Black Caves on Brutal difficulty", NotInCampaigns);
    /// <summary>
    /// From this row on, the position in GetAll is one less than the bit, because bit 29 is
    /// skipped: this is element 29 with bit 30. Find an achievement by its ordinalValue, not by
    /// using the bit as an index.
    /// </summary>
    public static readonly Achievement azure_were = new(30, nameof(azure_were), 5, "Azure were", "Beat Azure Dam on any difficulty", NotInCampaigns);
    /// <summary>
    /// Bit 31 is the sign bit of an int, so 1 &lt;&lt; 31 is negative in C#. Code that tests a
    /// 32-bit mask must compare with != 0, not &gt; 0.
    /// </summary>
    public static readonly Achievement azure_like_it = new(31, nameof(azure_like_it), 10, "Azure like it", "Beat Azure Dam on Brutal difficulty", NotInCampaigns);
    /// <summary>
    /// Bits from here on do not fit an int. In C# 1 &lt;&lt; 32 wraps round to 1, which is the bit
    /// of pistachio_factory, so masks need at least 1L &lt;&lt; 32.
    /// </summary>
    public static readonly Achievement master_builder = new(32, nameof(master_builder), 5, "Master builder", "Finish rebuilding the dam", NotInCampaigns);
    /// <summary>
    /// This has the default scope, so it can also be earned in a campaign, while master_builder,
    /// about the same dam, cannot.
    /// </summary>
    public static readonly Achievement dam_nation = new(33, nameof(dam_nation), 5, "Dam-nation", "See the dam collapse");
    /// <summary>
    /// Tied to one map like azure_like_it, yet not blocked in campaigns. The scope is chosen row by
    /// row and cannot be inferred from the map in the text.
    /// </summary>
    public static readonly Achievement dont_give_a_dam = new(34, nameof(dont_give_a_dam), 10, "Don't give a Dam", "Beat Azure Dam without finishing the dam");
    public static readonly Achievement sole_survivor = new(35, nameof(sole_survivor), 5, "Sole Survivor", "Have a convoy arrive with only one truck left");
    public static readonly Achievement born_lucky = new(36, nameof(born_lucky), 5, "Born Lucky", "Have an Expert survive the Insurgents with almost no health left");
    public static readonly Achievement flying_fish = new(37, nameof(flying_fish), 5, "Flying Fish", "Install a Fish Cannon at the dam");
    public static readonly Achievement perfect_haul = new(38, nameof(perfect_haul), 10, "Perfect Haul", "Beat Azure Dam without losing a truck");
    public static readonly Achievement uncivil = new(39, nameof(uncivil), 10, "Uncivil", "Win a game without any Civilian Initiative");
    public static readonly Achievement foreign_power = new(40, nameof(foreign_power), 10, "Foreign Power", "Win a game without Garrisons");
    /// <summary>
    /// The object holds no date, so whatever completes this achievement must know the day by
    /// itself.
    /// </summary>
    public static readonly Achievement morbalt_victory = new(41, nameof(morbalt_victory), 10, "Launch Party", "Win a game on Morbalt's release date");
    public static readonly Achievement hell_is_for_heroes = new(42, nameof(hell_is_for_heroes), 10, "Hell is for heroes", "Win on Mega Brutal difficulty with seven governors");
    /// <summary>
    /// Seven maps are blocked in campaigns, but the seven governors of hell_is_for_heroes are not,
    /// although both rows ask for Mega Brutal.
    /// </summary>
    public static readonly Achievement seventh_heaven = new(43, nameof(seventh_heaven), 10, "Seventh heaven", "Beat seven maps on Mega Brutal difficulty", NotInCampaigns);
    public static readonly Achievement much_harder_than_it_looks = new(44, nameof(much_harder_than_it_looks), 10, "Much harder than it looks", "Win a game on Mega Brutal difficulty");
    /// <summary>
    /// No scope means "only in campaigns". Rows about winning or losing a campaign keep the
    /// default, because NotInCampaigns would block them in the one place where they can be earned;
    /// only their text names the campaign.
    /// </summary>
    public static readonly Achievement you_are_not_prepared = new(45, nameof(you_are_not_prepared), 5, "You are not prepared!", "Lose a campaign");
    public static readonly Achievement dravek_wall = new(46, nameof(dravek_wall), 5, "In the Nick of Time", "Save the Embassy from the insurgents at the last minute");
    public static readonly Achievement mission_accomplished = new(47, nameof(mission_accomplished), 5, "Mission Accomplished", "Win a campaign");
    public static readonly Achievement mission_improbable = new(48, nameof(mission_improbable), 10, "Mission Improbable", "Win a campaign on Brutal difficulty");
    public static readonly Achievement mission_impossible = new(49, nameof(mission_impossible), 10, "Mission Impossible", "Win a campaign on Mega Brutal difficulty");
    public static readonly Achievement only_tolvar = new(50, nameof(only_tolvar), 5, "My Own Counsel", "Complete the campaign without using advisors");
    public static readonly Achievement insomniac = new(51, nameof(insomniac), 5, "Insomniac", "Win a campaign map with a governor who is exhausted by three earlier wins");
    public static readonly Achievement arbitrary_deadline = new(52, nameof(arbitrary_deadline), 10, "Arbitrary Deadline", "Win a campaign with every map finished by the end of 2014");
    public static readonly Achievement strong_and_stable = new(53, nameof(strong_and_stable), 5, "Strong and Stable", "Win a campaign map with less than 20 Reputation");
    public static readonly Achievement the_art_of_war = new(54, nameof(the_art_of_war), 5, "The Art of War", "Win a campaign without a single peace deal");
    public static readonly Achievement honesty_is_the_best_policy = new(55, nameof(honesty_is_the_best_policy), 10, "Honesty is the best policy", "Win a campaign without covering up an Airstrike");
    public static readonly Achievement the_subtle_approach = new(56, nameof(the_subtle_approach), 5, "The Subtle approach", "Run over the last Insurgents in a zone with a tank");
    /// <summary>
    /// The three challenge rows need the default scope for the same reason, since NotInCampaigns
    /// also rules out challenges.
    /// </summary>
    public static readonly Achievement challenge_normal_win = new(57, nameof(challenge_normal_win), 5, "I'm a big deal", "Complete a Standard Challenge");
    public static readonly Achievement challenge_brutal_win = new(58, nameof(challenge_brutal_win), 10, "Want an autograph?", "Complete a Brutal Challenge");
    /// <summary>
    /// The table has no counter. One bit can record that ten challenges are complete, but not that
    /// seven are, so progress has to be kept apart from the achievement.
    /// </summary>
    public static readonly Achievement challenge_ten_wins = new(59, nameof(challenge_ten_wins), 30, "10 down, infinity to go", "Complete 10 Challenges");
    /// <summary>
    /// The seven rows from here to tragic_accident, bits 60 to 66, are all blocked in campaigns,
    /// including those whose text names no map.
    /// </summary>
    public static readonly Achievement drug_control = new(60, nameof(drug_control), 5, "Drug Control", "Beat Opium Trail on any difficulty", NotInCampaigns);
    public static readonly Achievement drug_enforcement = new(61, nameof(drug_enforcement), 10, "Drug Enforcement", "Beat Opium Trail on Brutal difficulty", NotInCampaigns);
    public static readonly Achievement roll_initiative = new(62, nameof(roll_initiative), 5, "Roll Initiative", "Earn a Governor Bonus from a decision", NotInCampaigns);
    /// <summary>
    /// Bit 63 is the last that fits a 64-bit number, and it is the sign bit of a long.
    /// </summary>
    public static readonly Achievement burn_the_dragon = new(63, nameof(burn_the_dragon), 5, "Burn the Dragon", "Destroy 25 opium fields", NotInCampaigns);
    /// <summary>
    /// From here on one 64-bit number is too small: 1L &lt;&lt; 64 wraps round to 1 in C#, the same
    /// as bit 0. Code that stores or tests these bits needs a second word or a wider type.
    /// </summary>
    public static readonly Achievement its_medicinal = new(64, nameof(its_medicinal), 10, "It's Medicinal", "Seize at least 300kg of opium in a single raid", NotInCampaigns);
    public static readonly Achievement modern_farming = new(65, nameof(modern_farming), 10, "Modern Farming", "Destroy 5 opium fields with tanks", NotInCampaigns);
    public static readonly Achievement tragic_accident = new(66, nameof(tragic_accident), 10, "Tragic Accident", "Put an opium kingpin on show trial as the Tank Commander", NotInCampaigns);
    /// <summary>
    /// The Multiplayer scope sets both flags, because blockDuringCampaign is true for any scope but
    /// the default. All 17 rows from here to vantor_infection_versus get the same playIdent, so
    /// only iOSIdent or ordinalValue can tell them apart.
    /// </summary>
    public static readonly Achievement casual_acquaintance = new(67, nameof(casual_acquaintance), 5, "Casual Acquaintance", "Win a Quick Match Co-Op multiplayer match", Multiplayer);
    public static readonly Achievement best_friends = new(68, nameof(best_friends), 10, "Best Friends", "Win a Co-Op match that you both play on Brutal difficulty", Multiplayer);
    public static readonly Achievement marriage_material = new(69, nameof(marriage_material), 10, "Marriage Material", "Win a Co-Op match that you both play on Mega Brutal difficulty", Multiplayer);
    /// <summary>
    /// This is won in a Co-Op campaign although blockDuringCampaign is true, so read that flag
    /// together with multiplayer.
    /// </summary>
    public static readonly Achievement the_long_war = new(70, nameof(the_long_war), 10, "The Long War", "Win all nine stages of a Co-Op campaign", Multiplayer);
    public static readonly Achievement the_longest_war = new(71, nameof(the_longest_war), 30, "The Longest War", "Win all nine stages of a Co-Op campaign on Mega Brutal difficulty", Multiplayer);
    public static readonly Achievement shared_custody = new(72, nameof(shared_custody), 5, "Shared Custody", "Send six Soldier units to your partner in one Co-Op match", Multiplayer);
    public static readonly Achievement what_reputation = new(73, nameof(what_reputation), 10, "What Reputation?", "Win a Co-Op match with less than 10 Reputation", Multiplayer);
    /// <summary>
    /// The Versus counterpart has its own bit, 83, so playing one mode does not complete the
    /// other's row.
    /// </summary>
    public static readonly Achievement vantor_infection_coop = new(74, nameof(vantor_infection_coop), 10, "Vantor Infection (Co-Op)", "Play a Co-Op multiplayer match with someone who already has the Vantor Infection", Multiplayer);
    public static readonly Achievement red_tide = new(75, nameof(red_tide), 15, "Red Tide", "Control 8 connected Insurgent zones in the other player's Region in a Versus Quick match", Multiplayer);
    public static readonly Achievement crossed_swords = new(76, nameof(crossed_swords), 10, "Crossed Swords", "Win a Versus match", Multiplayer);
    public static readonly Achievement round_2 = new(77, nameof(round_2), 5, "Round 2", "Play two Versus matches in a row against the same player", Multiplayer);
    public static readonly Achievement just_like_the_simulations = new(78, nameof(just_like_the_simulations), 10, "Just like the simulations", "Win a Versus Quick match", Multiplayer);
    public static readonly Achievement escape_hatch = new(79, nameof(escape_hatch), 5, "Escape Hatch", "Move Insurgents through a tunnel in a Versus Quick match", Multiplayer);
    public static readonly Achievement we_were_friends = new(80, nameof(we_were_friends), 10, "I Thought We Were Friends", "Win a Versus match by invitation", Multiplayer);
    public static readonly Achievement core_failure = new(81, nameof(core_failure), 20, "Core Failure", "Destroy the other player's HQ in a Versus match", Multiplayer);
    public static readonly Achievement clear_conscience = new(82, nameof(clear_conscience), 30, "Clear Conscience", "Win a Versus match without once helping the Insurgents", Multiplayer);
    public static readonly Achievement vantor_infection_versus = new(83, nameof(vantor_infection_versus), 10, "Vantor Infection (Versus)", "Play a Versus multiplayer match with someone who already has the Vantor Infection", Multiplayer);
    /// <summary>
    /// Here the platform names of their own resume, with tarsovin_achieve84. The number still comes
    /// from the bit, so the match rows leave a gap from 67 to 83 in those names.
    /// </summary>
    public static readonly Achievement slick_win = new(84, nameof(slick_win), 5, "Slick Win", "Beat Golden Sands on any difficulty", NotInCampaigns);
    /// <summary>
    /// Points are set by hand and do not follow from the difficulty: Brutal is worth 5 here but 10
    /// in caves_brutal.
    /// </summary>
    public static readonly Achievement black_gold = new(85, nameof(black_gold), 5, "Black Gold", "Beat Golden Sands on Brutal difficulty", NotInCampaigns);
    public static readonly Achievement shai_hulud = new(86, nameof(shai_hulud), 5, "Shai-Hulud", "Rescue the Sand Worms", NotInCampaigns);
    public static readonly Achievement the_oil_must_flow = new(87, nameof(the_oil_must_flow), 5, "The Oil Must Flow", "Stabilise all 4 Oil Derrick zones within 4 years", NotInCampaigns);
    /// <summary>
    /// The highest bit in use is 88, so a new row can take 89. The two digits in playIdent are a
    /// minimum, and bit 100 would simply give three.
    /// </summary>
    public static readonly Achievement ulterior_motive = new(88, nameof(ulterior_motive), 5, "Ulterior Motive", "Don't send any Coalition Soldiers home in Golden Sands", NotInCampaigns);
    // csharpier-ignore-end
}
