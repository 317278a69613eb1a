#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/result/extras/SocialPicture.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace game {

using namespace engine;

namespace {

void Show(const Ref<Entity>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}
void ShowGroupOf(const Ref<Label>& text, bool isShown) {
    if (text) Show(text->Owner().Parent(), isShown);
}

std::string Shortened(const std::string& name) {
    const std::string start = TextPart(name, 0, 13);
    return start == name ? name : start + "...";
}

}  // namespace

// A panel with the player's rank among friends in the song just played, or with the friend who was beaten and can be
// challenged. Each of its parts may be left out.
class FacebookResultController : public Component {
public:
    Ref<Button> levelRankBtn;
    Ref<Label> lbRanking, lbLevelRanking, youBeatPlayerName;  // the last two are shown and hidden with their parents
    Ref<Image> youBeatPlayerAvatar;
    Ref<Entity> iconFacebook, iconRank, gachaObj, btnSendNotify, dragRanking;

    void SendNotificationForFriend() {
        if (!youBeatPlayer) return;
        const auto sent = [this] {
            SceneManager::CloseScene();
            Show(btnSendNotify, false);
        };
        MessageBoxDataModel question(
            LocalizationData::Fill("338", {{"{0}", engine::PlainName(youBeatPlayer->player_name)}}), {*this, sent});
        question.messageYes = LocalizationData::Get("result.challenge");
        SceneManager::OpenPopup(Scenes::MessageInviteFriends, question);
        AnalyticsHelper::LogNormalAnalytic("friendchallenge_sent");
    }
    void OnLoginFacebookClicked() const { AnalyticsHelper::LogFBLoginClick("result"); }
    void ShowLeaderboard() const { SetCaption("166"); }
    DESCRIBED(FacebookResultController, levelRankBtn, lbRanking, lbLevelRanking, youBeatPlayerName, youBeatPlayerAvatar,
              iconFacebook, iconRank, gachaObj, btnSendNotify, dragRanking, SendNotificationForFriend,
              OnLoginFacebookClicked, ShowLeaderboard)

protected:
    void OnCreated() override { Show(dragRanking, false); }
    void OnEnabled() override {
        using enum MessageBusType;
        messages_.Add(FinishGetInfoFacebook, {*this, [this](const Message&) { LoginCompleted(); }});
        messages_.Add(FinishSyncLevelRanking, {*this, [this](const Message&) { RefreshLevelRanking(); }});
        messages_.Add(FacebookLoginFailed, {*this, [this](const Message&) { SetCaption("402"); }});
        RefreshLevelRanking();
    }
    void OnDisabled() override { messages_.Clear(); }

private:
    void SetCaption(std::string_view key) const {
        if (lbLevelRanking) lbLevelRanking->SetText(LocalizationData::Get(key));
    }
    void ShowRankButton(bool isUsable) const {
        Show(iconFacebook, false);
        Show(iconRank, true);
        if (levelRankBtn) levelRankBtn->SetInteractable(isUsable);
    }
    void LoginCompleted() const {
        SetCaption("167");
        ShowRankButton(false);
    }
    void RefreshLevelRanking() {
        Show(gachaObj, false);
        ShowRankButton(true);
        ShowRankingInfo();
    }

    void ShowRankingInfo() {
        const LevelRankingService& ranking = LevelRankingService::Instance();
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        if (!song || !DeviceUtils::HasInternet() || !ranking.IsInit()) return;
        youBeatPlayer = ranking.GetYouBeatPlayerBySong(song->GetCorrectSongId());
        const int above = ranking.GetRankMeBySong(song->GetCorrectSongId());
        ShowGroupOf(lbLevelRanking, !youBeatPlayer);
        ShowGroupOf(youBeatPlayerName, youBeatPlayer.has_value());
        if (youBeatPlayer) ShowBeatenFriend();
        else SetCaption(above == 0 ? "163" : "139");
        if (lbRanking) lbRanking->SetNumber(above + 1);
        Show(btnSendNotify, true);
    }

    void ShowBeatenFriend() const {
        if (youBeatPlayerAvatar) ShowSocialPicture(*youBeatPlayerAvatar, youBeatPlayer->player_id);
        const std::string name = engine::PlainName(Shortened(youBeatPlayer->player_name));
        if (youBeatPlayerName) {
            youBeatPlayerName->SetText(LocalizationData::Has("637") ? LocalizationData::Fill("637", {{"[name]", name}})
                                                                    : LocalizationData::Get("168") + name);
        }
        ThePreferences().SetInt("VIEW_LEADERBOARD", 1);
        AnalyticsHelper::LogNormalAnalytic("Song_beatfriend");
    }

    std::optional<InfoPlayerInSong> youBeatPlayer;
    MessageSubscriptions messages_;
};

}  // namespace game
