/*
 * Gathers what belongs to the account from save files, preferences and live services into one
 * AccountSaves, and writes such a bundle back over them. OfDevice reads the device, Of lays the
 * parts that a profile carries over that, and HandBack stores the parts present, then has their
 * holders in memory reload. The helpers above them come in pairs, one that reads a save and one
 * that replaces it, and both must agree on the keys. Gained and Balances boil the bundle down to
 * plain numbers.
 */
#include "game/player/records/AccountSaves.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/JsonSave.h"
#include "game/kit/composition/GameService.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/liveops/milestones/MilestoneRewardService.h"
#include "game/liveops/notes/NoteCollectionService.h"
#include "game/liveops/spin/SongSpinStateController.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/TimeManager.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/themes/shop/ThemeShop.h"

namespace game {
namespace {

using Album = ArtistCollectionModel;

// Does not return null: a missing file and a failed load both give a default object, so OfDevice
// has coins, levels and notes even on a fresh install.
template <class T>
std::shared_ptr<T> Saved(const char* file) {
    auto save = engine::TheDataFolder().Has(file) ? GenericSaveLoad::LoadSavedObject<T>(file) : nullptr;
    return save ? save : std::make_shared<T>();
}

// Null when there is none.
std::shared_ptr<DailyQuestModel> SavedQuests() {
    constexpr const char* kFile = DailyQuestService::SAVE_FILE_NAME;
    return engine::TheDataFolder().Has(kFile) ? GenericSaveLoad::LoadSavedObject<DailyQuestModel>(kFile) : nullptr;
}
std::shared_ptr<MilestoneRewardRecord> SavedLanterns() {
    const engine::Preferences& kept = engine::ThePreferences();
    // The data key alone decides whether there is a record. Null makes HandBack leave the lanterns
    // as they are.
    if (!kept.Has(MilestoneRewardModel::PREFS_DATA_KEY)) return nullptr;
    return std::make_shared<MilestoneRewardRecord>(MilestoneRewardRecord{
        kept.Text(MilestoneRewardModel::PREFS_DATA_KEY), kept.Text(MilestoneRewardModel::PREFS_RESET_KEY)});
}

// Stars that a pack has yet to show are the player's already.
std::shared_ptr<ArtistCollectionData> SavedAlbum() {
    // A copy, so that the stars added below do not get into the save.
    auto album = std::make_shared<ArtistCollectionData>(*JsonSave<ArtistCollectionData>(Album::SAVE_FILE_NAME));
    // With 10 stars in the save and 3 owed this gives 13; a negative number owed counts as 0.
    album->StickerStar += std::max(engine::ThePreferences().Int(Album::OWED_STICKER_STAR_KEY), 0);
    return album;
}

// Both the album and the paid pages must be stored before the manager loads, since it reads them
// back from there.
void TakeAlbum(const ArtistCollectionData& album, const std::vector<std::string>& paidPages) {
    JsonSave<ArtistCollectionData> save(Album::SAVE_FILE_NAME);
    *save = album;
    save.Save();
    engine::ThePreferences().SetText(Album::CLAIMED_COLLECTION_REWARD_KEY, engine::Join(paidPages, ","));
    // An album from SavedAlbum has the owed stars in it. If the key stayed, they would count
    // twice: 13 and 3 would be read as 16.
    engine::ThePreferences().Delete(Album::OWED_STICKER_STAR_KEY);
    engine::ThePreferences().Save();
    ArtistCollectionManager* manager = ArtistCollectionManager::Instance();
    if (!manager) return;
    manager->Model()->LoadData();
    manager->Model()->LoadClaimedCollectionRewards();
}

// Written first, so that the reload finds the new jar and not the old one.
void TakeJar(const NoteCollectionData& jar) {
    GenericSaveLoad::SaveObjectToFile(jar, NoteCollectionModel::SERVICE_DATA);
    NoteCollectionService::ReloadSave();
}

void TakeQuests(const DailyQuestModel& quests, int dayCount) {
    // Stored before the quests go to the service, so that the two already match when it takes
    // them.
    engine::ThePreferences().SetInt(DailyQuestService::DAY_COUNT_KEY, dayCount);
    engine::ThePreferences().Save();
    DailyQuestService::Instance().SetNewData(quests);
}

void TakeLanterns(const MilestoneRewardRecord& lanterns) {
    engine::Preferences& preferences = engine::ThePreferences();
    preferences.SetText(MilestoneRewardModel::PREFS_DATA_KEY, lanterns.time_base_reward_data);
    preferences.SetText(MilestoneRewardModel::PREFS_RESET_KEY, lanterns.time_base_reward_last_reset);
    preferences.Save();
}

// What is left of the rest by the game's clock: zero without a save, negative once the end has
// passed. Callers must treat both as no rest.
engine::TimeSpan JukeboxRest() {
    const auto save = SongSpinRepository().Load();  // also a locked one may rest
    return save ? save->EndCooldownTime - TimeManager::Instance().GameTime() : engine::TimeSpan();
}

// Nobody is told: no song has started.
void TakeSongStarts(const SongStarts& starts) {
    engine::Preferences& preferences = engine::ThePreferences();
    for (const auto& [key, count] :
         {std::pair("CountSongStart", starts.CountSongStart), {"song_start_total", starts.song_start_total}})
        preferences.SetInt(key, std::max(count, preferences.Int(key)));
    preferences.Save();
}

}  // namespace

AccountSaves AccountSaves::OfDevice() {
    // Read once, so that the test for a rest and the sum below use the same value.
    const engine::TimeSpan rest = JukeboxRest();
    // The values go by position, so they must keep the order in which the struct declares its
    // fields. The last one turns the time left into a moment: 2 hours left at 10:00 UTC become
    // 12:00 UTC.
    return {Saved<CurrencySaveData>(CurrencyModel<CurrencyType>::SaveFileName),
            Saved<PlayerLevelSaveData>(PlayerLevelModel::SAVE_FILE_NAME),
            SavedAlbum(),
            engine::Split(engine::ThePreferences().Text(Album::CLAIMED_COLLECTION_REWARD_KEY), ",",
                          engine::EmptyParts::Drop),
            UserProfileServices::FirebaseId(),
            Saved<NoteCollectionData>(NoteCollectionModel::SERVICE_DATA),
            SavedQuests(),
            engine::ThePreferences().Int(DailyQuestService::DAY_COUNT_KEY),
            SavedLanterns(),
            std::make_shared<SongStarts>(
                SongStarts{GlobalService::CountSongStart(), GlobalService::GetSongStartTotal(false)}),
            ThemeShop::WonThemes(),
            rest.ticks > 0 ? (GlobalService::Instance().GetCurrentUTCTime() + rest).ticks : 0};
}

AccountSaves AccountSaves::Of(const PlayerDataModel& profile) {
    AccountSaves saves = OfDevice();
    // A profile with a service, or one that carries no saves, is answered with the device's own
    // state.
    if (profile.service || !profile.account_saves) return saves;
    const AccountSaves& own = *profile.account_saves;
    // Works for pointers and the optional alike. Pointers are shared and not cloned, so the result
    // and the profile refer to the same objects.
    const auto take = [](auto& save, const auto& accounts) {
        if (accounts) save = accounts;
    };
    take(saves.CurrencyServiceSave, own.CurrencyServiceSave);
    take(saves.PlayerLevelServiceSave, own.PlayerLevelServiceSave);
    take(saves.artist_collection_data, own.artist_collection_data);
    // The list cannot be null itself, so the album decides for it: an empty list beside an album
    // means that no page was paid.
    if (own.artist_collection_data) saves.paidAlbumPages = own.paidAlbumPages;
    take(saves.NoteCollectionServiceData, own.NoteCollectionServiceData);
    take(saves.QuestService, own.QuestService);
    // A count of 0 may be real, so the quests tell whether it counts.
    if (own.QuestService) saves.quest_day_count = own.quest_day_count;
    take(saves.lanterns, own.lanterns);
    take(saves.songStarts, own.songStarts);
    take(saves.wonThemes, own.wonThemes);
    // Taken even when empty, or the account's copy would seem to come from this device.
    saves.uploadedBy = own.uploadedBy;
    return saves;
}

// Who holds one of them in memory reads it anew at once: a later change would write the old one back.
void AccountSaves::HandBack() const {
    // Parts that are null are skipped, and the device keeps what it has there.
    if (CurrencyServiceSave) {
        GenericSaveLoad::SaveObjectToFile(*CurrencyServiceSave, CurrencyModel<CurrencyType>::SaveFileName);
        if (auto* coins = FindGameService<CurrencyModel<CurrencyType>>()) {
            coins->Load();
            // Has to follow Load, as the model holds the old coins until then.
            coins->SyncPreviousCurrencyBalance();
        }
    }
    if (PlayerLevelServiceSave) {
        GenericSaveLoad::SaveObjectToFile(*PlayerLevelServiceSave, PlayerLevelModel::SAVE_FILE_NAME);
        if (auto* level = FindGameService<PlayerLevelModel>()) level->Load();
        // The level is loaded by now, so this checks the new one.
        if (auto* levels = FindGameService<IPlayerLevelService>()) levels->ValidateData();
        auto* rewards = FindGameService<PlayerLevelRewardService>();
        if (rewards && rewards->IsValid()) rewards->ValidateMilestoneReward();
    }
    if (artist_collection_data) TakeAlbum(*artist_collection_data, paidAlbumPages);
    if (NoteCollectionServiceData) TakeJar(*NoteCollectionServiceData);
    if (QuestService) TakeQuests(*QuestService, quest_day_count);
    // A list that is present but empty still replaces the device's themes; only an absent one
    // leaves them.
    if (wonThemes) ThemeShop::ReplaceWonThemes(*wonThemes);
    if (lanterns) TakeLanterns(*lanterns);
    if (songStarts) TakeSongStarts(*songStarts);
    // After both: songs that the account has started light none of today's lanterns.
    if (auto* ladder = FindGameService<MilestoneRewardService>()) ladder->ReloadSave();
    TakeJukeboxRest();  // after them, too: they unlock it
}

void AccountSaves::TakeJukeboxRest() const {
    constexpr int kLongest = 365 * 24;  // hours; the jukebox itself shortens one that is longer than its own
    const std::int64_t now = GlobalService::Instance().GetCurrentUTCTime().ticks;
    // Covers 0, which means no rest, as well as an end that has passed.
    if (jukeboxRestsUntil <= now) return;
    const engine::TimeSpan rest =
        std::min(engine::TimeSpan{jukeboxRestsUntil - now}, engine::TimeSpan::FromHours(kLongest));
    // Only a longer rest is taken: 2 hours from the account do not shorten 3 on the device.
    if (rest <= JukeboxRest()) return;
    const SongSpinRepository repository;
    auto save = repository.Load();
    // A device without a save still gets the rest.
    if (!save) save = std::make_shared<SongSpinModel>();
    save->State = SongSpinState::Cooldown;
    // Back to the game's clock, because JukeboxRest measures the end against it.
    save->EndCooldownTime = TimeManager::Instance().GameTime() + rest;
    repository.Save(save);
    if (auto* jukebox = FindGameService<SongSpinStateController>()) jukebox->ReloadSave();
}

void AccountSaves::OnChanged() {
    // Without a session there is nobody to tell, and the call does nothing.
    if (GlobalService* session = GlobalService::GetInstance(false)) session->SyncLocalData();
}

int AccountSaves::Coins() const {
    if (!CurrencyServiceSave) return 0;
    // Looked up with find, since indexing would add an entry to the table.
    const auto coins = CurrencyServiceSave->CurrencyTable.find(CurrencyType::Coin);
    return coins == CurrencyServiceSave->CurrencyTable.end() ? 0 : coins->second;
}

// The prefixes keep kinds apart, so a page and a theme of the same name do not overwrite each
// other. Things that are owned or not count as 1.
std::map<std::string, std::int64_t> AccountSaves::Gained() const {
    std::map<std::string, std::int64_t> gained;
    if (PlayerLevelServiceSave) {
        gained["journey"] = PlayerLevelServiceSave->PlayerLevel;
        gained["experience"] = PlayerLevelServiceSave->AccumulatedExp;
        for (const auto& level : PlayerLevelServiceSave->MilestoneRewardsClaimed)
            gained["level " + engine::KeyToText(level)] = 1;
    }
    if (artist_collection_data) {
        for (const auto& [artist, owned] : artist_collection_data->OwnArtistDic)
            gained["stickers " + engine::KeyToText(artist)] = owned;
    }
    for (const std::string& page : paidAlbumPages) gained["page " + page] = 1;
    if (NoteCollectionServiceData) gained["notes"] = NoteCollectionServiceData->NoteCount;
    for (const std::string& theme : wonThemes.value_or(std::vector<std::string>())) gained["theme " + theme] = 1;
    // Zero and absent must look the same: an empty jar leaves no entry, just like no jar.
    std::erase_if(gained, [](const auto& one) { return one.second == 0; });
    return gained;
}

// Gives three numbers in this fixed order; without an album the last two are 0.
std::vector<std::int64_t> AccountSaves::Balances() const {
    const ArtistCollectionData album = artist_collection_data ? *artist_collection_data : ArtistCollectionData();
    return {Coins(), album.StickerStar, album.ArtistFragment};
}

}  // namespace game
