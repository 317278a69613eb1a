/*
 * Declares a popup that lists the leaders of a challenge. OnEnabled subscribes to messages and
 * starts the first load, and OnDisabled drops the subscriptions.
 */
#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
}

namespace game {

class RankingRow;

// The day's best of a challenge.
class DailyLeaderBoardPopup final : public SVView {
public:
    // In order of rank; their number limits how many leaders are shown.
    std::vector<engine::Ref<RankingRow>> listTopRank;
    engine::Ref<engine::Entity> messWaiting, loadingAnm;
    engine::Ref<engine::Label> lblTitle;

    void OnKeyBack() override { OnClose(); }
    engine::Task<> HandleLeaderBoard();
    DESCRIBED(DailyLeaderBoardPopup, listTopRank, messWaiting, loadingAnm, lblTitle)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    MessageSubscriptions messages_;
};

}  // namespace game
