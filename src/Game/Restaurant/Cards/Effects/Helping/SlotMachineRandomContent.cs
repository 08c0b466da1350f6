using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>One reel of the slot machine: a loop of the level's dishes that runs downwards and stops on a given one.</summary>
sealed class SlotMachineRandomContent
{
    public const int NoDish = -1;

    const int Slots = 5;
    const float Spacing = 100;
    const float Loop = Slots * Spacing;

    /// <summary>Units a second.</summary>
    const float Speed = 1200;

    const float DishScale = 0.8f * Camera.WorldUnit;

    readonly UIComponent _comp;
    readonly List<Graph> _orderGraphs = [];
    Graph? _targetGraph;
    Tween? _spin;

    /// <summary>A level without dishes leaves the slots empty.</summary>
    public SlotMachineRandomContent(UIComponent comp)
    {
        _comp = comp;
        var dishes = RandomOrders(Slots);
        for (var i = 0; i < Slots; i++)
        {
            _orderGraphs.Add(comp.Add(new Graph { Position = new(comp.Width / 2, CenterPointPosY - (i - 1) * Spacing) }));
            if (i < dishes.Count) CreateOrderToGraph(_orderGraphs[i], dishes[i]);
        }
    }

    float CenterPointPosY => _comp.Height / 2;

    public void StartRandom() =>
        _spin = new Tween(1, _ => SetOrderGraphsPos(Speed * _comp.Clock.Delta)).SetLoops(-1).WithLevel(_comp);

    /// <summary>The slot that is about to come into sight gets the dish and settles on the centre line.</summary>
    public async Task EndRandom(int targetOrderId)
    {
        _spin?.Kill();
        _targetGraph = _orderGraphs.MinBy(graph => graph.Y)!;
        if (targetOrderId != NoDish) CreateOrderToGraph(_targetGraph, targetOrderId);
        var moved = 0f;
        await Tween.Value(0, CenterPointPosY - _targetGraph.Y, 0.5f, way =>
        {
            SetOrderGraphsPos(way - moved);
            moved = way;
        }).SetEase(Ease.BackOut).WithLevel(_comp);
    }

    public void PlaySelectedAnimation() =>
        _targetGraph!.ScaleTo(1.5f, 0.15f, Ease.QuadOut).OnComplete(() => _targetGraph!.ScaleTo(1, 0.15f, Ease.QuadOut));

    /// <summary>A dish group comes again only when every other has had its turn.</summary>
    static List<int> RandomOrders(int orderCount)
    {
        var groups = LevelInfo.Current.LevelController.OrderGenerator.GetOriginOrders()
            .SelectMany(order => order)
            .Distinct()
            .GroupBy(GameConfig.Current.Get<DishConfig>().GetDishGroup)
            .ToList();
        return
        [
            .. Enumerable.Range(0, orderCount)
                .SelectMany(_ => RandomUtils.RandomizeList(groups))
                .Take(orderCount)
                .Select(group => RandomUtils.RandomizeList(group)[0]),
        ];
    }

    static void CreateOrderToGraph(Graph graph, int dishId)
    {
        var dish = LevelManager.Instance!.ProductManager.CreateOrder(dishId, 0, null);
        UiToolkitUtils.SortIntoUiLayer(dish);
        UiToolkitUtils.SetObjectToGraph(dish, graph, DishScale);
    }

    /// <summary>Slots go round only in the direction of the move.</summary>
    void SetOrderGraphsPos(float posYIncrement)
    {
        foreach (var graph in _orderGraphs)
        {
            graph.Y += posYIncrement;
            if (posYIncrement > 0 && graph.Y > CenterPointPosY + Loop / 2) graph.Y -= Loop;
            if (posYIncrement < 0 && graph.Y < CenterPointPosY - Loop / 2) graph.Y += Loop;
        }
    }
}
