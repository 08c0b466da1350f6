/*
 * Loads the start scene and checks that within four seconds it leads to the main scene without
 * errors.
 */
namespace Torvik.Quenbar.Tests;

public class StartTests
{
    [Fact]
    public void The_start_leads_to_the_main_scene()
    {
        using var rig = GameRig.Start();
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        rig.Run(4).Shot("start");
        Assert.Empty(rig.Errors);
        Assert.Equal(SharedConsts.SceneNameMain, SceneManagerUtility.ActiveSceneName);
    }
}
