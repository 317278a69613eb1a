// The daily quests as the player sees them: a cell on the home screen, and the list with its rows.
#include <fmt/format.h>

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/ItemRewardCells.h"
#include "game/rewards/popups/Dialog.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/session/audio/AudioDeviceDetector.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using enum DailyQuestStatus;

// Of a quest that names one; else null.
SongPtr SongOf(const ConfigDailyQuestItem& quest) {
    const bool namesSong = quest.GetQuestType() == DAILYQUEST_PARAM::PLAY_SONG_STAR;
    return namesSong ? RewardSongs::Find(engine::ParseNumber<int>(quest.customData).value_or(-1)) : nullptr;
}

// What the home cell and a row of the list both show of a quest.
struct QuestFace {
    engine::Ref<engine::Label> title, progress, diamonds, experience;
    engine::Ref<engine::ProgressBar> bar;
    engine::Ref<VisualState> emblem;  // its states are the names of what quests count

    // Answers the quest's row of the table; null, and nothing changes, when there is none.
    std::shared_ptr<ConfigDailyQuestItem> Show(const QuestElementModel& quest) const {
        const auto item = quest.Config();
        if (!item) {
            LogV2::LogError(fmt::format("ConfigDailyQuestItem is null with ID: {}", quest.id));
            return nullptr;
        }
        const int target = item->typeShowUI == "ONE" ? 1 : item->paramValue;
        const int value = quest.IsDone() ? target : quest.status == Running && target > 1 ? quest.value : 0;
        title->SetText(
            LocalizationData::Fill(item->description, {{"{0}", item->paramValue}}, "Gain {0} stars with this song"));
        if (const SongPtr song = SongOf(*item)) title->text = TitleOf(*song) + ": " + title->text;
        progress->SetText(fmt::format("{}/{}", value, target));
        bar->Set(target > 0 ? static_cast<float>(value) / static_cast<float>(target) : 0);
        diamonds->SetNumber(item->rubyReward);
        experience->SetNumber(item->expReward);
        experience->Owner().Parent()->SetActive(item->expReward > 0);
        emblem->SetState(engine::ToUpper(item->paramEffect));
        return item;
    }
    DESCRIBED(QuestFace, title, progress, diamonds, experience, bar, emblem)
};

engine::Routine CheckHeadPhone(engine::Delegate<void()> reported) {
    while (!AudioDeviceDetector::IsHeadsetConnected()) co_await engine::Seconds(2);
    co_await engine::Seconds(0.5);
    DailyQuestService::Instance().ReportDailyQuest({{DAILYQUEST_PARAM::HEADPHONE, 1}}, true);
    reported();
}

void PayQuest(const ConfigDailyQuestItem& quest) {
    DailyQuestService& quests = DailyQuestService::Instance();
    MessageBus::Announce({MessageBusType::OnClaimQuest, {}});  // also when the day is over: the list is renewed
    if (!quests.OnClaim(quest.id)) return;
    PlayerDataService& player = PlayerDataService::Instance();
    const int diamonds = quests.GetRubyReward(quest.id);
    player.AddRuby(diamonds, false);
    player.GetPlayerData().AddExpLevel(quests.GetExpReward(quest.id), false, false);
    player.ForceSave(true);
    AudioEffectManager::Instance().PlayRubyEffect();
    const auto& all = quests.GetDailyQuest()->quest_data;
    const auto place = std::ranges::find(all, quest.id, &QuestElementModel::id) - all.begin();
    AnalyticsHelper::LogNormalAnalytic("Quest_Claimed", "Quest_Claimed", std::to_string(place + 1));
    LogActionService::Instance().logRubyReceive(diamonds, RubyReceiveType::From_Quest);
    AnalyticsHelper::LogNormalAnalytic("dailyquest_claim", "quest_id", std::to_string(quest.id));
}

enum class Price { None, Diamonds, Coins, Video };
Price PriceOf(const ConfigSongDataItem& song) {
    if (PlayerDataService::Instance().IsSongPurchased(song.IdToString()) || SongUtilities::IsSongUnlock(song))
        return Price::None;
    switch (song.Types_S()) {
        case SongTypes::RUBY:
        case SongTypes::PACK_DIAMOND: return Price::Diamonds;
        case SongTypes::COIN:
        case SongTypes::PACK_COIN: return Price::Coins;
        case SongTypes::UNLOCK_BY_VIDEO:
        case SongTypes::PACK_VIDEO: return Price::Video;
        default: return Price::None;
    }
}

}  // namespace

// The home screen's cell: it shows the current daily quest and opens the list. A finished one stays, lit, until it is
// claimed here or there.
class AchivementInHomeItem : public engine::Component {
public:
    QuestFace face;
    engine::Ref<VisualState> state;  // running, finished

    void ShowPopUpQuest() { SceneManager::OpenPopup(Scenes::DailyAchivement); }
    void Claim() {
        if (finished_) PayQuest(*finished_);
    }
    DESCRIBED(AchivementInHomeItem, face, state, ShowPopUpQuest, Claim)

private:
    void OnCreated() override {
        LocalizationData::OnLocalize() += {this, &AchivementInHomeItem::ResetQuest};
        if (IsDayDone()) StartStep(ComeBackTomorrow());
    }
    void OnEnabled() override {
        messages_.Add(MessageBusType::OnClaimQuest, {*this, [this](const Message&) { ResetQuest(); }});
        ResetQuest();
        const QuestElementModel* quest = DailyQuestService::Instance().GetCurrentQuest();
        if (quest && quest->Config() && engine::ToUpper(quest->Config()->paramEffect) == "HEADPHONE") {
            Start(CheckHeadPhone({this, &AchivementInHomeItem::ResetQuest}));
        }
    }
    void OnDisabled() override { messages_.Clear(); }

    static bool IsDayDone() {
        const DailyQuestModel* day = DailyQuestService::Instance().GetDailyQuest();
        return day && day->IsClaimedAllQuest();
    }
    // The game may lie in the background overnight.
    engine::Routine ComeBackTomorrow() {
        Owner().SetActive(false);
        while (IsDayDone()) co_await engine::UnscaledSeconds(1);
        Owner().SetActive(true);
    }

    void ResetQuest() {
        const QuestElementModel* quest = DailyQuestService::Instance().GetCurrentQuest();
        if (!quest) return LogV2::LogWarning("QuestElementModel in HomeScreen is null. Check code or config file. PLZ");
        const auto& quests = DailyQuestService::Instance().GetDailyQuest()->quest_data;
        const auto finished = std::ranges::find(quests, Finished, &QuestElementModel::status);
        finished_ = finished != quests.end() ? finished->Config() : nullptr;
        face.Show(finished_ ? *finished : *quest);
        state->SetState(std::string(finished_ ? "finished" : "running"));
        if (IsDayDone() && Active()) StartStep(ComeBackTomorrow());
    }

    std::shared_ptr<ConfigDailyQuestItem> finished_;
    MessageSubscriptions messages_;
};

// A row of the daily-quest list. Its button starts a fitting song, or claims the reward.
class AchivementItem : public engine::Component {
public:
    QuestFace face;
    engine::Ref<VisualState> state;  // running, finished, claimed, lock; runningDiamond, runningCoin, runningAds
    engine::Ref<GlobalItemRewardSongItem> songCover;  // of a quest that names a song
    engine::Ref<engine::Label> btnText;
    engine::Delegate<void()> OnTrainingQuest;  // before a song starts

    void ResetUI(const QuestElementModel& model) {
        quest_ = face.Show(model);
        if (!quest_) return;
        status_ = model.status;
        song_ = SongOf(*quest_);
        songCover->Owner().SetActive(song_ != nullptr);
        if (song_) songCover->Show(song_);
        RefreshState();
    }
    void ClaimQuest() {
        if (status_ == Running) TrainingQuest();
        else if (status_ == Finished) PayQuest(*quest_);
    }
    DESCRIBED(AchivementItem, face, state, songCover, btnText, ClaimQuest)

private:
    void RefreshState() {
        static constexpr const char* kByStatus[] = {"running", "finished", "claimed", "lock"};
        static constexpr const char* kByPrice[] = {"running", "runningDiamond", "runningCoin", "runningAds"};
        const bool isForSale = song_ && status_ == Running;
        state->SetState(isForSale ? kByPrice[static_cast<int>(PriceOf(*song_))] : kByStatus[static_cast<int>(status_)]);
        if (isForSale) btnText->SetNumber(song_->GetPriceWithOffer());
    }

    void TrainingQuest() {
        switch (quest_->GetQuestType()) {
            case DAILYQUEST_PARAM::HEADPHONE: return;
            case DAILYQUEST_PARAM::PLAY_SONG_STAR: return CheckAndPlaySong();
            case DAILYQUEST_PARAM::BATTLE_WIN:
                OnTrainingQuest();
                return SceneManager::OpenScene(Scenes::MergeSceneUI_3);
            default: return PlayRandomSong();
        }
    }

    void PlayRandomSong() {
        SongList songs = RewardSongs::Offerable(true);
        const QuestElementModel* current = DailyQuestService::Instance().GetCurrentQuest();
        if (current && quest_->GetQuestType() == DAILYQUEST_PARAM::PLAY_SONG_DIFFERENT) {
            for (const std::string& id : engine::Split(current->data, ",")) {
                std::erase_if(songs, [&](const SongPtr& song) { return song->IdToString() == id; });
            }
        }
        if (songs.empty()) OnTrainingQuest();
        else PlaySong(engine::TheRandom().Pick(songs));
    }

    void PlaySong(const SongPtr& song) {
        if (Owner().GetAbove<SVView>()->isClosing) return;  // a second tap
        OnTrainingQuest();
        AnalyticsHelper::LogNormalAnalytic("dailyquest_playsong", "song_id", song->IdToString());
        StartPlay(song, {.mode = GAME_PLAY_MODE::DAILY_QUEST, .from = "dailyquest"});
    }

    void CheckAndPlaySong() {
        if (!song_) return;
        const Price price = PriceOf(*song_);
        if (price == Price::None) PlaySong(song_);
        else if (price == Price::Video)
            SongVideoUnlock::Instance().Ask({.song = song_, .play = {this, &AchivementItem::PlaySong}});
        else BuySong(price == Price::Diamonds);
    }

    void BuySong(bool withDiamonds) {
        PlayerDataService& player = PlayerDataService::Instance();
        const int price = song_->GetPriceWithOffer();
        if ((withDiamonds ? player.GetRuby() : player.GetCoin()) < price) {
            SceneManager::OpenPopup(Scenes::ShopPopup, OpenShopData::Lacking(withDiamonds));
            return;
        }
        player.BuySong(song_->IdToString());
        withDiamonds ? player.AddRuby(-price, false) : player.AddCoin(-price);
        player.ForceSave(true);
        AnalyticsHelper::LogNormalSongPurchase(song_->songName, song_->IsSafe(),
                                               withDiamonds ? "daily_quest" : "dailyquest", withDiamonds);
        MessageBus::Announce({MessageBusType::OnBuySong, {}});
        RefreshState();
    }

    std::shared_ptr<ConfigDailyQuestItem> quest_;
    SongPtr song_;
    DailyQuestStatus status_ = Lock;
};

// The popup with the day's quests.
class AchivementController : public Dialog {
public:
    engine::Ref<engine::Entity> questContent, itemPref;

    void OpenCalendar() {
        OnClose();
        SV_Root::Instance().LoadPopup(PopupID::DailyRewardPopUp);
    }
    DESCRIBED(AchivementController, questContent, itemPref, OpenCalendar)

private:
    void OnSet(const engine::Any&) override {
        HandleQuest();
        AnalyticsHelper::LogNormalAnalytic("dailyquest_popupshow", "", "");
    }
    void OnAfterShow() override {
        Dialog::OnAfterShow();
        messages_.Add(MessageBusType::OnClaimQuest, {*this, [this](const Message&) { HandleQuest(); }});
        Start(CheckHeadPhone({this, &AchivementController::HandleQuest}));
    }
    void OnAfterHide() override {
        messages_.Clear();
        AnalyticsHelper::LogNormalAnalytic("dailyquest_popupclose", "", "");
    }

    void HandleQuest() {
        const DailyQuestModel* day = DailyQuestService::Instance().GetDailyQuest();
        const std::vector<QuestElementModel> quests = day ? day->quest_data : std::vector<QuestElementModel>();
        if (quests.empty()) LogV2::Log("No data Quest. Check file QuestConfig again. PLZ");
        int index = 0;
        for (AchivementItem* row : FillWithCells<AchivementItem>(*questContent, *itemPref, quests.size())) {
            row->OnTrainingQuest = {this, &SVView::OnClose};
            row->ResetUI(quests[static_cast<std::size_t>(index)]);
            ++index;
        }
    }

    MessageSubscriptions messages_;
};

}  // namespace game
