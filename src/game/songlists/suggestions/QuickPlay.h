#pragma once
#include "engine/scene/Component.h"
#include "game/kit/composition/GameFeatureInstaller.h"
#include "game/result/list/ResultSongList.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/filters/ISongFilterStrategy.h"

namespace game {

class ContainerBuilder;
class VisualState;

// A tab's songs as they want to be played (PlayOrder.h).
class QuickPlaySongFilterStrategy : public ISongFilterStrategy {
public:
    std::string Key() const override { return "All"; }
    int Order() const override { return -100; }
    SongList GetSongConfigs(const SongFilterContext& context) override;
};

// The songs below a result: the first ten of a tab, as they want to be played.
class QuickPlayResultSongListController : public ResultSongListController {
public:
    static bool IsWanted();
    SongList GetSongList() override;
    bool CanGetSongList() const override;
};

class QuickPlaySongSystemInstaller : public GameFeatureInstaller {
public:
    bool CanInstall() const override;
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(QuickPlaySongSystemInstaller)
};

// Switches the result screen's bottom bar to its second state while quick play is on. Unused in the game.
class QuickPlayResultBottomBarVisualAdapter : public engine::Component {
public:
    engine::Ref<VisualState> _bottomBarVisualState;
    DESCRIBED(QuickPlayResultBottomBarVisualAdapter, _bottomBarVisualState)

private:
    void OnFirstFrame() override;
};

}  // namespace game
