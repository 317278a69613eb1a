#pragma once
#include "game/analytics/prediction/OrvixAnalytics.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

// The result screen's row of up to three offers, in the order that OrvixAnalytics gives when the row is enabled.
// Without an order it shows the screen's default group instead. When it is disabled it reports what was shown and
// tapped.
class GroupBtnOrvixControll : public Listener {
public:
    engine::Ref<engine::Entity> group, groupOld;
    std::vector<engine::Ref<engine::Entity>> lstItemBtn;  // by the offers' positions
    std::vector<engine::Ref<engine::Entity>> lstPos;      // the places on the screen, from the first
    engine::Ref<engine::Entity> rankTag;                  // holds the next two; hidden from a player without a rank
    engine::Ref<engine::Label> lbLevelRanking, lbRanking;
    engine::Ref<engine::Button> levelRankBtn;

    void SetupItem(const OrvixAnalytics::Order& order);
    void LogEventWhenLeft() const;
    void ShowSignIn() const;
    void ShowVideoReward();
    void ShowLeaderBoard();

    DESCRIBED(GroupBtnOrvixControll, group, groupOld, lstItemBtn, lstPos, rankTag, lbLevelRanking, lbRanking,
              levelRankBtn, ShowSignIn, ShowVideoReward, ShowLeaderBoard)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void SyncLevelCompleted(const Message&);
    void RefreshLevelRanking() const;

    OrvixAnalytics::Order cacheListIndex_;
    std::vector<std::string> top3ItemName_, clickedItems_;
    bool isInTest_ = false;
};

}  // namespace game
