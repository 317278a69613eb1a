// Small parts of menus that only templates name.
#include "engine/ui/Image.h"
#include "game/liveops/party/PartyListener.h"
#include "game/social/account/SignIn.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingPanels.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// The best friends by crowns, as a card of a menu; or the way to them: signing in, or trying again.
class LeaderBoardHomeUGUI : public engine::Component {
public:
    engine::Ref<engine::Entity> login, retry, data, watingAnim;  // one of them is seen
    std::vector<engine::Ref<RankingRow>> listItem;

    void OnClickItem() const {
        if (IsSignedIn()) SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup);
        else SignIn::Begin("home");
    }
    void OnClickRetry() const { LevelRankingService::Instance().RetryInitFriendData(); }
    DESCRIBED(LeaderBoardHomeUGUI, login, retry, data, watingAnim, listItem, OnClickItem, OnClickRetry)

private:
    void OnEnabled() override {
        using enum MessageBusType;
        for (const auto type : {LogedIntoServer, FinishSyncLevelRanking, FailSyncLevelRanking, FacebookLoginFailed}) {
            messages_.Add(type, {*this, [this](const Message&) { Show(); }});
        }
        Show();
    }
    void OnDisabled() override { messages_.Clear(); }

    void Show() const {
        const LevelRankingService& service = LevelRankingService::Instance();
        const auto& seen = !IsSignedIn()              ? login
                           : service.IsSyncFinish()   ? data
                           : service.IsFailSyncData() ? retry
                                                      : watingAnim;
        for (const auto* part : {&login, &retry, &data, &watingAnim}) SetActiveIfNotNull(*part, part == &seen);
        for (int rank = 0; const auto& row : listItem) {
            const auto player = service.infoAllSong.GetFriendInIndexRank(++rank);
            row->Owner().SetActive(player.has_value());
            if (player) row->Show({player->id, player->name, player->country, rank, player->level, player->totalCrown});
        }
    }

    MessageSubscriptions messages_;
};

// Gives the image beside it the background of a party, if there is one that need not be waited for.
class PartyBackground : public engine::Component {
public:
    DESCRIBED(PartyBackground)

private:
    void OnEnabled() override {
        const auto party = PartyListener::CurrentMainMenuFeature();
        if (party && !party->backgroundUrl.empty() && PartyListener::IsDataCached(party->backgroundUrl)) {
            picture_.Show(Owner().Get<engine::Image>(), ImageFactory::Load(party->backgroundUrl));
        }
    }
    LatePicture picture_;
};

}  // namespace game
