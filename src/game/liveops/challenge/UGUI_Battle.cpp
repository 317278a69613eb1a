/*
 * Runs the challenge tab: it builds a screen and a card for the song challenge when its controller
 * is there, and opens or closes screens on clicks, navigation and scene messages. The views' own
 * events hide the cards when a screen opens and bring them back when it closes. The views and the
 * children of the card panel stand in the same order, which the removal of the weekly challenge
 * relies on. The scope has to be set before OnCreated for a challenge to appear.
 */
#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/home/bars/BottomBarSignals.h"
#include "game/home/tabs/ITabContent.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Container.h"
#include "game/kit/container/Injected.h"
#include "game/kit/screens/NavigateData.h"
#include "game/liveops/challenge/EventChallenge.h"
#include "game/liveops/challenge/EventChallengeCard.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/player/GlobalService.h"
#include "game/ui/LocalizationData.h"

namespace game {

// The challenge tab: a card and a screen for each challenge. An only challenge opens with the tab.
class UGUI_Battle : public engine::Component, public INavigableContent, public Injected<UGUI_Battle> {
public:
    engine::Ref<engine::Entity> _comingSoonText, _contentPanel, _infoCardContentRect;
    engine::Ref<engine::Entity> _shore;  // behind the cards
    engine::Ref<engine::Entity> _eventChallengeCardPrefab, _difficultSongChallenge;

    void Construct(Container* scope) { scope_ = scope; }

    void Navigate(const NavigateData& data) override {
        // An empty path means the tab itself and succeeds. For a named challenge, true says that
        // the name was known, not that a screen for it was found.
        if (data.paths.empty()) return data.Answer(true);
        const bool isSongs = data.paths.front() == "SONG_CHALLENGE";
        if (!isSongs && data.paths.front() != "WEEKLY_CHALLENGE") return data.Answer(false);
        OpenEventChallenge(isSongs ? EventChallengeType::SongChallenge : EventChallengeType::WeeklyChallenge);
        data.Answer(true);
    }
    DESCRIBED(UGUI_Battle, _comingSoonText, _contentPanel, _infoCardContentRect, _shore, _eventChallengeCardPrefab,
              _difficultSongChallenge)

private:
    static void ShowDot(bool on) {
        MessageBus::Announce(
            {MessageBusType::ShowBotButtomNotification, BotItemNotificationData{MergeSceneType::BATTLE_MODE, on}});
    }

    void OnCreated() override {
        if (scope_ && scope_->TryResolve<IEventChallengeController>(EventChallengeType::SongChallenge))
            AddChallenge(*_difficultSongChallenge);
        _comingSoonText->SetActive(views_.empty());
        // The tab may be created when its scene is already the current one, before it listens for
        // scene messages. This has to follow AddChallenge, as the number of views decides what
        // opens.
        if (ConfigManager::Instance().CurrentSceneType() == MergeSceneType::BATTLE_MODE) OpenBattleUI();
        messages_.Add(MessageBusType::SetSceneType, {this, &UGUI_Battle::OnSetSceneType});
        messages_.Add(MessageBusType::EndWeeklyChallengeEvent, {this, &UGUI_Battle::OnWeeklyChallengeEnd});
    }

    void AddChallenge(const engine::Entity& screen) {
        auto& view = *scope_->Instantiate(screen, _contentPanel.Get()).Get<EventChallengeViewBase>();
        // Attached before Close, so that the cards follow the view from its first change of state.
        view.OnOpen += {*this, [this] { ShowCards(false); }};
        view.OnClose += {*this, [this] { ShowCards(true); }};
        view.Close();
        views_.emplace_back(view);
        // Added in step with views_, so that a card's child index equals its view's index.
        auto& card =
            *scope_->Instantiate(*_eventChallengeCardPrefab, _infoCardContentRect.Get()).Get<EventChallengeCard>();
        card.Init(view.ChallengeType(), *scope_);
        card.OnClick += {this, &UGUI_Battle::OpenEventChallenge};
        // The dot is for a player who has not opened the tab yet: OpenBattleUI stores this key at
        // the first visit.
        if (view.ShowNotification() && !engine::ThePreferences().Bool(EventChallengeHelper::UGUI_BATTLE_FIRST_SHOW_KEY))
            ShowDot(true);
    }

    void ShowCards(bool areShown) const {
        _infoCardContentRect->SetActive(areShown);
        if (_shore) _shore->SetActive(areShown);
    }

    void OnSetSceneType(const Message& message) {
        // A message without a scene type counts as NONE and closes the screens.
        if (message.data.Or(MergeSceneType::NONE) == MergeSceneType::BATTLE_MODE) return OpenBattleUI();
        for (const auto& view : views_) view->Close();
    }

    void OpenBattleUI() {
        if (!engine::ThePreferences().Bool(EventChallengeHelper::UGUI_BATTLE_FIRST_SHOW_KEY)) {
            engine::ThePreferences().SetInt(EventChallengeHelper::UGUI_BATTLE_FIRST_SHOW_KEY, 1);
            engine::ThePreferences().Save();
        }
        ShowDot(false);
        AnalyticsHelper::LogScreenShow("battle");
        // A lone challenge skips the choice of cards, and with it the log of the lock state and
        // the look at the last mode.
        if (views_.size() == 1) return views_.front()->Open();
        if (const SongChallengeController* songs = SongChallengeController::In(scope_))
            AnalyticsHelper::LogScreenShow(songs->IsUnlocked() ? "battle_song_challenge_unlock"
                                                               : "battle_song_challenge_lock");
        // After a challenge game the player comes back to that challenge's screen; after another
        // mode nothing more is opened.
        const GAME_PLAY_MODE last = GlobalService::Instance().playmode;
        if (last == GAME_PLAY_MODE::SONG_CHALLENGE) OpenEventChallenge(EventChallengeType::SongChallenge);
        if (last == GAME_PLAY_MODE::WEEKLY_CHALLENGE) OpenEventChallenge(EventChallengeType::WeeklyChallenge);
    }

    void OnWeeklyChallengeEnd(const Message&) {
        const auto view =
            std::ranges::find(views_, EventChallengeType::WeeklyChallenge, &EventChallengeViewBase::ChallengeType);
        if (view == views_.end()) return;
        (*view)->Close();
        // The view at index 1 takes child 1 of the card panel with it. Index and owner are read
        // through the iterator before erase makes it invalid.
        engine::Destroy(_infoCardContentRect->Child(static_cast<std::size_t>(view - views_.begin())));
        engine::Destroy((*view)->Owner());
        views_.erase(view);
    }

    void OpenEventChallenge(EventChallengeType type) {
        const auto view = std::ranges::find(views_, type, &EventChallengeViewBase::ChallengeType);
        // A type without a view is ignored, so callers need not check first.
        if (view != views_.end()) (*view)->Open();
    }

    Container* scope_ = nullptr;
    std::vector<engine::Ref<EventChallengeViewBase>> views_;
    MessageSubscriptions messages_;
};

}  // namespace game
