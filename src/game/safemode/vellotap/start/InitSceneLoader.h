#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game::vellotap {

// The first scene of the game: reads the song list, then opens the lesson for a new player and the list for others.
class InitSceneLoader final : public MonoSingleton<InitSceneLoader> {
public:
    engine::Task<> LoadInit(bool isSuccess);  // only the first call counts
    void LoadDataAndStartGame() { LoadTutorialDataAsync(); }
    engine::Task<> LoadTutorialDataAsync();  // a second call waits for the first one
    engine::Task<> DownloadSongListCache();  // the list that came with the game
    engine::Task<> DownloadTSV(std::string url);
    DESCRIBED(InitSceneLoader)

private:
    void OnEnabled() override { Begin(); }
    engine::Task<> Begin();
    engine::Task<> OpenLesson();
    bool _initialized = false;
    engine::Task<> lesson_;
};

}  // namespace game::vellotap
