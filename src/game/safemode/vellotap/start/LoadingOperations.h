#pragma once
#include "game/assets/loading/ILoadingOperation.h"

namespace game::vellotap {

// The song sheet that is published, in place of the built-in one. Unused in the game.
class CsvTsvLoader final : public ILoadingOperation {
public:
    std::string Id() const override { return "CsvTsvLoader"; }
    float TimeoutSeconds() const override { return 5; }
    int MaxRetryCount() const override { return 3; }
    engine::Task<> LoadAsync(engine::CancelToken token) override;
    bool IsReadyToComplete() override { return _isReady; }
    void OnComplete() override;
    void OnError(const std::exception& error) override;

private:
    bool _isReady = false;
};

// The values of RemoteData. A scene must hold the RemoteConfig. Unused in the game.
class RemoteConfigLoader final : public ILoadingOperation {
public:
    std::string Id() const override { return "game::vellotap::RemoteConfigLoader"; }
    float TimeoutSeconds() const override { return 5; }
    int MaxRetryCount() const override { return 3; }
    engine::Task<> LoadAsync(engine::CancelToken token) override;
    bool IsReadyToComplete() override { return _done; }
    void OnComplete() override;
    void OnError(const std::exception& error) override;

private:
    bool _done = false;
};

}  // namespace game::vellotap
