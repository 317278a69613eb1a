#pragma once
#include "engine/ui/Label.h"
#include "game/kit/bus/MessageBus.h"
#include "game/social/friends/LDTabType.h"
#include "game/social/friends/RankingEntry.h"
#include "game/social/share/SocialPost.h"

namespace engine {
class VirtualList;
}  // namespace engine

namespace game {

class FilterTab;
class RankingRow;

// Two tabs over one list, with the player's own row apart. An answer shows only under the tab that asked for it.
class RankingPanel : public engine::Component {
public:
    std::vector<engine::Ref<FilterTab>> tabs;
    engine::Ref<engine::VirtualList> listView;
    engine::Ref<RankingRow> meRanking;
    engine::Ref<engine::Label> lbMess;
    engine::Ref<engine::Entity> loadingObj, loginObj, btnShare;

    void TabFriend();
    void TabGlobal() { ChangeTab(LDTabType::GLOBAL); }
    void Refresh() { ChangeTab(tab_); }
    void ShareScreenshot() const;
    DESCRIBED(RankingPanel, tabs, listView, meRanking, lbMess, loadingObj, loginObj, btnShare, TabFriend, TabGlobal,
              ShareScreenshot)

protected:
    struct Ranking {
        std::vector<RankingEntry> rows;
        std::optional<RankingEntry> own = {};  // the player, for rows that may lack them: they are put in at their rank
        const char* failure = nullptr;         // the key of the text that says why there are no rows
    };
    virtual Ranking Friends() const = 0;
    virtual engine::Task<Ranking> Everybody() const = 0;
    virtual ShareDataRepones NewShare(LDTabType tab) const = 0;

    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }

private:
    void ChangeTab(LDTabType tab);
    engine::Routine Load();
    void Show(Ranking ranking);

    LDTabType tab_ = LDTabType::GLOBAL;
    Ranking shown_;
    engine::Started loading_;
    bool isLoadDue_ = false;
    MessageSubscriptions messages_;
};

}  // namespace game
