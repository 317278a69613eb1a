#pragma once
#include "game/result/list/ResultSongList.h"

namespace game {

// A source of a result's songs that has none to give: every operation fails. Unused in the game.
class HomeResultSongListController : public IResultSongListController {
public:
    SongList GetSongList() override { Fail(); }
    GAME_PLAY_MODE GetGamePlayMode() const override { Fail(); }
    void SetResultSongContainer(IResultSongContainer&) override { Fail(); }
    bool CanGetSongList() const override { Fail(); }
    std::shared_ptr<ISongModel> GetSongModel(const std::string&) const override { Fail(); }
    void PlaySongListAnimation() override { Fail(); }
    void Dispose() const { Fail(); }

private:
    [[noreturn]] static void Fail() { throw std::logic_error("not implemented"); }
};

}  // namespace game
