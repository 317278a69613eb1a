#pragma once
#include "game/assets/loading/ILoadingOperation.h"
#include "game/assets/moodchange/DynamicMoodchangeSoundModel.h"

namespace game {

// Loads every set of mood sounds there is. Unused in the game.
class DynamicMoodchangeLoader : public ILoadingOperation {
public:
    std::string Id() const override { return "DynamicMoodchangeLoader"; }
    float TimeoutSeconds() const override { return 10; }
    int MaxRetryCount() const override { return 3; }
    engine::Task<> LoadAsync(engine::CancelToken token) override;
    bool IsReadyToComplete() override { return isReadyToComplete; }
    void OnError(const std::exception& error) override;

private:
    bool isReadyToComplete = false;
    DynamicMoodchangeSoundModel model;
};

}  // namespace game
