namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>
/// Chooses the dishes of a level's orders so that every dish group gets its share. Where nothing is authored, a group or
/// dish weighs as much as the upgrades that a player is expected to have there.
/// </summary>
public sealed class WeightedDishGenerator
{
    static readonly float[] GroupWeightsForSubLevel = [5, 2.5f, 0.5f];

    readonly LevelEntry _levelInfo;
    readonly Random _random;

    // All in the restaurant's order of dish groups, by group id.
    readonly List<(int Group, List<int> Dishes)> _dishGroupsForDishes = [];
    readonly List<KeyValuePair<int, float>> _weightsForDishGroups = [];
    readonly Dictionary<int, List<KeyValuePair<int, float>>> _weightsForDishes = [];

    /// <param name="seed">Below 1: another choice each time.</param>
    public WeightedDishGenerator(LevelEntry levelInfo, bool enableAllDishes, int seed)
    {
        _levelInfo = levelInfo;
        _random = new(seed < 1 ? Game.Current.Random.Next() : seed);
        InitializeWeights(Dishes.GetDishesByLevelEntry(levelInfo, enableAllDishes));
    }

    static DishConfig Dishes => GameConfig.Current.Get<DishConfig>();

    static DishGroupConfig Groups => GameConfig.Current.Get<DishGroupConfig>();

    public static float DishCmplx(int dishId) => Dishes.GetDishCmplx(dishId);

    /// <summary>The upgrade level that a player is expected to have in this level.</summary>
    public int MachineLevel(int machineId) =>
        GameConfig.Current.Get<DeviceConfig>().QueryById(machineId)?.RecommendedLevel(_levelInfo.Id) ?? 1;

    public int FoodLevel(int foodId) => GameConfig.Current.Get<IngredientConfig>().QueryById(foodId)?.RecommendedLevel(_levelInfo.Id) ?? 1;

    /// <summary>The next dish of a pool: from the group that the pool has too little of. 0 when there is none.</summary>
    public int RandomDishWithWeights(List<int> dishPool)
    {
        var group = RandomWithWeights(_weightsForDishGroups);
        var (counts, largestDeficit) = (GroupDishPool(dishPool), 0f);
        foreach (var (candidate, weight) in _weightsForDishGroups.TakeWhile(entry => entry.Value > 0))
        {
            if (!counts.TryGetValue(candidate, out var dishes))
            {
                group = candidate;
                break;
            }
            var deficit = weight - dishes.Count / (float)dishPool.Count;
            if (deficit >= largestDeficit) (group, largestDeficit) = (candidate, deficit);
        }
        return RandomDishOf(group);
    }

    public int RandomDishWithWeights() => RandomDishOf(RandomWithWeights(_weightsForDishGroups));

    /// <summary>A key, each as often as its weight says; 0 when no weight is above 0.</summary>
    public int RandomWithWeights(IReadOnlyList<KeyValuePair<int, float>> weights)
    {
        var (left, last) = (_random.NextDouble(), 0);
        foreach (var (key, weight) in weights)
        {
            if (!(weight > 0)) continue;
            left -= weight;
            last = key;
            if (left < 0) break;
        }
        return last;   // weights that sum to a hair less than 1 give the last one
    }

    /// <summary>The dishes of a pool by their group; what belongs to no group lies under 0.</summary>
    public Dictionary<int, List<int>> GroupDishPool(IEnumerable<int> dishPool) =>
        dishPool.GroupBy(FindDishGroupIdForDish).ToDictionary(group => group.Key, group => group.ToList());

    public int FindDishGroupIdForDish(int dishId) => _dishGroupsForDishes.Find(entry => entry.Dishes.Contains(dishId)).Group;

    public int FindSimpleDishInDishGroup(int groupId) => DishesOf(groupId).MinBy(DishCmplx);

    public int FindComplexDishInDishGroup(int groupId) => DishesOf(groupId).MaxBy(DishCmplx);

    /// <summary>The simplest dish of each group that has one simpler than the given dish.</summary>
    public List<int> FindSimpleDishInEachDishGroup(int dishId) =>
        [.. _dishGroupsForDishes.Select(entry => entry.Dishes.MinBy(DishCmplx)).Where(dish => DishCmplx(dish) < DishCmplx(dishId))];

    /// <summary>The hardest dish of each group that has one harder than the given dish.</summary>
    public List<int> FindComplexDishInEachDishGroup(int dishId) =>
        [.. _dishGroupsForDishes.Select(entry => entry.Dishes.MaxBy(DishCmplx)).Where(dish => DishCmplx(dish) > DishCmplx(dishId))];

    public int FindSimpleDish(int dishId) => OneOf(FindSimpleDishInEachDishGroup(dishId), dishId);

    public int FindComplexDish(int dishId) => OneOf(FindComplexDishInEachDishGroup(dishId), dishId);

    public int ReplaceWithComplexDishInSameDishGroup(int dishId) => Replace(dishId, group => FindComplexDishInDishGroup(group));

    public int ReplaceWithSimpleDishInSameDishGroup(int dishId) => Replace(dishId, group => FindSimpleDishInDishGroup(group));

    public int ReplaceWithComplexDish(int dishId) => Replace(dishId, _ => FindComplexDish(dishId));

    public int ReplaceWithSimpleDish(int dishId) => Replace(dishId, _ => FindSimpleDish(dishId));

    /// <summary>Another way to draw a pool: every group by its share, in random order.</summary>
    public List<int> DishGroupPoolWithWeights(int size)
    {
        var pool = _weightsForDishGroups.SelectMany(entry => Enumerable.Repeat(entry.Key, (int)Math.Ceiling(entry.Value * size))).ToList();
        OrderGeneratorUtility.Shuffle(pool);
        return pool;
    }

    public List<int> DishPoolWithWeights(int size)
    {
        var groups = DishGroupPoolWithWeights(size);
        return [.. Enumerable.Range(0, groups.Count == 0 ? 0 : size).Select(_ => RandomDishOf(groups[_random.Next(groups.Count)]))];
    }

    void InitializeWeights(List<int> levelDishes)
    {
        foreach (var group in Groups.DishGroupsForRegion(_levelInfo.Region))
        {
            var dishes = group.Dishes.Where(levelDishes.Contains).ToList();
            if (dishes.Count == 0) continue;   // a group that the level has no dish of yet must not be drawn
            _dishGroupsForDishes.Add((group.Id, dishes));
            _weightsForDishGroups.Add(new(group.Id, CalculateDishGroupWeight(group.Id)));
            _weightsForDishes[group.Id] = [.. dishes.Select(dish => KeyValuePair.Create(dish, CalculateDishWeight(dish)))];
        }
        Normalise(_weightsForDishGroups);
        foreach (var weights in _weightsForDishes.Values) Normalise(weights);
    }

    float CalculateDishWeight(int dishId) => Dishes.GetIngredients(dishId)?.Sum(FoodLevel) ?? 0;

    float CalculateDishGroupWeight(int groupId)
    {
        if (_levelInfo.Orders.DishGroupWeight is { Count: > 0 } authored)
            return authored.Find(entry => Groups.GetGroupId(_levelInfo.Region, entry.DishGroup) == groupId)?.Weight ?? 0;
        if (Groups.GetWeight(groupId) is var weight && weight != 0) return weight;
        return GroupWeightsForSubLevel[_random.Next(0, 2)]
            + (float)Groups.GetMachines(groupId).Select(MachineLevel).DefaultIfEmpty(1).Average();
    }

    static void Normalise(List<KeyValuePair<int, float>> weights)
    {
        var sum = weights.Sum(entry => entry.Value);
        if (sum > 0) for (var i = 0; i < weights.Count; i++) weights[i] = new(weights[i].Key, weights[i].Value / sum);
    }

    int RandomDishOf(int group) => _weightsForDishes.TryGetValue(group, out var weights) ? RandomWithWeights(weights) : 0;

    List<int> DishesOf(int groupId) => _dishGroupsForDishes.Find(entry => entry.Group == groupId).Dishes ?? [];

    int Replace(int dishId, Func<int, int> replacement) =>
        FindDishGroupIdForDish(dishId) is var group && group == 0 ? dishId : replacement(group);

    // The last candidate is left out while there are others.
    int OneOf(List<int> candidates, int otherwise) => candidates.Count == 0 ? otherwise : candidates[_random.Next(candidates.Count - 1)];
}
