#pragma once
#include "engine/base/DateTime.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

// The client of the engagement-prediction model, which orders the offers on the result screen. For players in the test
// AB_ORVIX_GROUP it counts events and time, from the day after the first one on.
class OrvixAnalytics : public MonoSingleton<OrvixAnalytics> {
public:
    // The offers, by their position in the model's answer.
    static constexpr int FB_LOGIN_INDEX = 0, kVideoIndex = 2, kBattleIndex = 3, Leadboard_INDEX = 4;
    using Order = std::optional<std::vector<int>>;

    static void CountEvent(const std::string& event, const AnalyticsParameters& parameters);
    static void SetBattleModePlay();
    static void SetLeadboardSong_click();

    // Calls back at once, and not at all outside the test. By the player's option the order is the model's last one
    // (0), a random one that is kept (1), or a new random one (2, and 3, which does not wait for the second day).
    void GetData(const std::function<void(const Order&)>& callback);
    engine::Task<> SendData();  // asks the model; its answer is used from the next GetData on
    void Save();

    bool isOrvixEnable();
    using OrvixModel = engine::OrderedMap<std::string, int>;  // keys are like "count_Song_start"
    OrvixModel* Record();                                     // null outside the test

    // The three offers with the best scores; of sign-in and the ranking only one is taken. Nothing when scores are
    // missing.
    static Order GetIndexTop3(const std::vector<float>& scores);

    DESCRIBED(OrvixAnalytics)

private:
    void OnAppPaused() override { Save(); }
    void LogEngagement();
    Order FixedOrder();

    std::optional<OrvixModel> record_;
    engine::DateTime timeStart_ = engine::DateTime::UtcNow();
};

}  // namespace game
