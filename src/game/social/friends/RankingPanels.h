#pragma once
// The rankings of the social account: among friends or all players, in one song or by crowns.
#include "game/kit/bus/MessageBus.h"
#include "game/social/SocialHelpers.h"
#include "game/social/share/SocialPost.h"

namespace engine {
class VirtualList;
}

namespace game {

class FilterTab;
struct ConfigSongDataItem;

struct RankingEntry {
    std::string id, name, country;
    int rank = 0, level = 0;
    int value = 0;                              // a score, or crowns
    int stars = 0, crowns = 0, multiplier = 0;  // of a song, where they are known
    std::string picture = {};                   // its address; empty: the account's

    bool IsOwn() const;
};

// A row of any of these rankings. Whatever part its template lacks is skipped.
class RankingRow : public engine::Component {
public:
    engine::Ref<engine::Label> lbIndex, lbUserName, lbScore, lbLv, lbMultiplier;
    engine::Ref<engine::Image> avatar, flagIcon, medal;
    engine::Ref<engine::Entity> own;
    std::vector<engine::Ref<engine::Image>> marks;
    std::vector<engine::Ref<engine::Sprite>> markSprites;  // star, crown, and the two unearned
    std::vector<engine::Ref<engine::Sprite>> medals;

    void Show(const RankingEntry& entry);
    static std::string ConvertNumToText(int num);  // millions as "2M"
    DESCRIBED(RankingRow, lbIndex, lbUserName, lbScore, lbLv, lbMultiplier, avatar, flagIcon, medal, own, marks,
              markSprites, medals)

private:
    LatePicture avatar_, flag_;
};

enum class LDTabType : int { FRIENDS = 0, GLOBAL = 1 };

// Two tabs over one list, with the player's own row apart. An answer shows only under the tab that asked for it.
class RankingPanel : public engine::Component {
public:
    std::vector<engine::Ref<FilterTab>> tabs;
    engine::Ref<engine::VirtualList> listView;
    engine::Ref<RankingRow> meRanking;
    engine::Ref<engine::Label> lbMess;
    engine::Ref<engine::Entity> loadingObj, loginObj, btnShare;

    void TabFriend() { ChangeTab(LDTabType::FRIENDS); }
    void TabGlobal() { ChangeTab(LDTabType::GLOBAL); }
    void Refresh() { ChangeTab(tab_); }
    void ShareScreenshot() const;
    DESCRIBED(RankingPanel, tabs, listView, meRanking, lbMess, loadingObj, loginObj, btnShare, TabFriend, TabGlobal,
              ShareScreenshot)

protected:
    struct Ranking {
        std::vector<RankingEntry> rows;
        std::optional<RankingEntry> own = {};  // where the rows may lack it
        const char* failure = nullptr;         // the key of a text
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

class SongLevelRanking : public RankingPanel {
public:
    engine::Ref<engine::Label> lbNameSong;
    engine::Ref<FilterTab> filter;  // on: only players of the same multiplier

    void OnSet(std::shared_ptr<ConfigSongDataItem> song);
    void ToggleCurrentMultiplier();
    DESCRIBED(SongLevelRanking, lbNameSong, filter, ToggleCurrentMultiplier)

private:
    Ranking Friends() const override;
    engine::Task<Ranking> Everybody() const override;
    ShareDataRepones NewShare(LDTabType tab) const override;
    std::shared_ptr<ConfigSongDataItem> currSongModel;
};

// Ranks by the crowns of all songs.
class GlobalLeaderBoard_UI : public RankingPanel {
public:
    void GoToFanPage() const;
    DESCRIBED(GlobalLeaderBoard_UI, GoToFanPage)

private:
    Ranking Friends() const override;
    engine::Task<Ranking> Everybody() const override;
    ShareDataRepones NewShare(LDTabType tab) const override;
};

// The screen with one of the two: the song's that is its data, or that of crowns without one.
class LeaderboardPopup : public SVView {
public:
    engine::Ref<SongLevelRanking> SongDataCtrl;
    engine::Ref<GlobalLeaderBoard_UI> GlobalDataCtrl;
    engine::Ref<engine::Entity> reloadFriendBtn;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnClose() override;
    void RetryFriendList();
    DESCRIBED(LeaderboardPopup, SongDataCtrl, GlobalDataCtrl, reloadFriendBtn, RetryFriendList)

private:
    MessageSubscriptions messages_;
};

// Sets the player beside a friend who was just passed. Its data is the friend's OnePlayerRankingData.
class DefeatFriendPopupController : public SVView {
public:
    engine::Ref<RankingRow> me, beaten;

    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    void OnViewClick();
    void OnShareClick() const;
    DESCRIBED(DefeatFriendPopupController, me, beaten, OnViewClick, OnShareClick)

private:
    std::vector<RankingEntry> rows_;
};

}  // namespace game
