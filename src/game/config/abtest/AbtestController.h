#pragma once
#include "game/config/abtest/AbTestModel.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Whether the game knows a test of exactly that name. The configuration's other tests are dropped.
bool IsABName(std::string_view name);

// Decides which A/B tests apply to this player, and with which option. A device is drawn into at most one running test,
// at its first start, and keeps it while it runs; focus tests, whose option the configuration fixes, apply on top.
class AbtestController : public SingletonOf<AbtestController> {
public:
    void RunAbSystem(bool firebaseOk);  // once a start; a new device that has no fetched configuration joins nothing

    int GetOptionAb(std::string_view name) const;  // -1: not in the test
    bool IsIn(std::string_view name) const { return GetOptionAb(name) >= 0; }
    std::string GetDataOptionAb(std::string_view name) const;
    const AbTestModel* GetModelAb(std::string_view name) const;

    void RemoveAb(std::string_view name);  // takes a test out of the configuration, before the draw
    // An index, as likely as its weight. A weight of exactly 101 wins by itself.
    static int GetIndexRandom(std::span<const int> weights);
    static void DebugInfo(std::string_view message);

    std::vector<AbTestModel> listAllAbtestModel;  // the player's tests
    bool init = false;                            // the draw has run

private:
    static void RemoveABUndefined();
    static void AbtestOptionChoosed(AbTestModel& test);
    void DrawRunningTest();
    void RestoreRunningTest();
    void AddFocusTests(bool isNew);
};

}  // namespace game
