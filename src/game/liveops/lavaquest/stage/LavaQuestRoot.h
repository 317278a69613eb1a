#pragma once
#include "engine/time/Task.h"
#include "game/app/stack/SSController.h"
#include "game/kit/container/Injected.h"

namespace game {

// The lake's scene as the scene stack knows it. What is on it comes from the server's catalogue and goes with it.
class LavaQuestRoot : public SSController, public Injected<LavaQuestRoot> {
public:
    static constexpr const char* LavaQuestPath = "LavaQuest";
    float _timeoutSeconds = 0;  // 0: none
    bool _logSpawnResult = false;

    void Construct(Container& resolver) { _resolver = &resolver; }
    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    DESCRIBED(LavaQuestRoot, _timeoutSeconds, _logSpawnResult)

private:
    void OnFirstFrame() override;
    engine::Task<> SpawnAsync();

    Container* _resolver = nullptr;
};

}  // namespace game
