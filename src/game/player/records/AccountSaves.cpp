#include "game/player/records/AccountSaves.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/JsonSave.h"
#include "game/kit/composition/GameService.h"
#include "game/liveops/album/ArtistCollectionManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/social/profile/UserProfileServices.h"

namespace game {
namespace {

using Album = ArtistCollectionModel;

template <class T>
std::shared_ptr<T> Saved(const char* file) {
    auto save = engine::TheDataFolder().Has(file) ? GenericSaveLoad::LoadSavedObject<T>(file) : nullptr;
    return save ? save : std::make_shared<T>();
}

// Stars that a pack has yet to show are the player's already.
std::shared_ptr<ArtistCollectionData> SavedAlbum() {
    auto album = std::make_shared<ArtistCollectionData>(*JsonSave<ArtistCollectionData>(Album::SAVE_FILE_NAME));
    album->StickerStar += std::max(engine::ThePreferences().Int(Album::OWED_STICKER_STAR_KEY), 0);
    return album;
}

void TakeAlbum(const ArtistCollectionData& album, const std::vector<std::string>& paidPages) {
    JsonSave<ArtistCollectionData> save(Album::SAVE_FILE_NAME);
    *save = album;
    save.Save();
    engine::ThePreferences().SetText(Album::CLAIMED_COLLECTION_REWARD_KEY, engine::Join(paidPages, ","));
    engine::ThePreferences().Delete(Album::OWED_STICKER_STAR_KEY);
    engine::ThePreferences().Save();
    ArtistCollectionManager* manager = ArtistCollectionManager::Instance();
    if (!manager) return;
    manager->Model()->LoadData();
    manager->Model()->LoadClaimedCollectionRewards();
}

}  // namespace

AccountSaves AccountSaves::OfDevice() {
    return {Saved<CurrencySaveData>(CurrencyModel<CurrencyType>::SaveFileName),
            Saved<PlayerLevelSaveData>(PlayerLevelModel::SAVE_FILE_NAME), SavedAlbum(),
            engine::Split(engine::ThePreferences().Text(Album::CLAIMED_COLLECTION_REWARD_KEY), ",",
                          engine::EmptyParts::Drop),
            UserProfileServices::FirebaseId()};
}

AccountSaves AccountSaves::Of(const PlayerDataModel& profile) {
    AccountSaves saves = OfDevice();
    if (profile.service || !profile.account_saves) return saves;
    const AccountSaves& own = *profile.account_saves;
    if (own.CurrencyServiceSave) saves.CurrencyServiceSave = own.CurrencyServiceSave;
    if (own.PlayerLevelServiceSave) saves.PlayerLevelServiceSave = own.PlayerLevelServiceSave;
    if (own.artist_collection_data) {
        saves.artist_collection_data = own.artist_collection_data;
        saves.paidAlbumPages = own.paidAlbumPages;
    }
    saves.uploadedBy = own.uploadedBy;
    return saves;
}

// Who holds one of them in memory reads it anew at once: a later change would write the old one back.
void AccountSaves::HandBack() const {
    if (CurrencyServiceSave) {
        GenericSaveLoad::SaveObjectToFile(*CurrencyServiceSave, CurrencyModel<CurrencyType>::SaveFileName);
        if (auto* coins = FindGameService<CurrencyModel<CurrencyType>>()) {
            coins->Load();
            coins->SyncPreviousCurrencyBalance();
        }
    }
    if (PlayerLevelServiceSave) {
        GenericSaveLoad::SaveObjectToFile(*PlayerLevelServiceSave, PlayerLevelModel::SAVE_FILE_NAME);
        if (auto* level = FindGameService<PlayerLevelModel>()) level->Load();
        if (auto* levels = FindGameService<IPlayerLevelService>()) levels->ValidateData();
        auto* rewards = FindGameService<PlayerLevelRewardService>();
        if (rewards && rewards->IsValid()) rewards->ValidateMilestoneReward();
    }
    if (artist_collection_data) TakeAlbum(*artist_collection_data, paidAlbumPages);
}

void AccountSaves::OnChanged() {
    if (GlobalService* session = GlobalService::GetInstance(false)) session->SyncLocalData();
}

int AccountSaves::Coins() const {
    if (!CurrencyServiceSave) return 0;
    const auto coins = CurrencyServiceSave->CurrencyTable.find(CurrencyType::Coin);
    return coins == CurrencyServiceSave->CurrencyTable.end() ? 0 : coins->second;
}

std::vector<std::int64_t> AccountSaves::Gained() const {
    std::int64_t fragments = 0;
    if (artist_collection_data) {
        for (const auto& [artist, owned] : artist_collection_data->OwnArtistDic) fragments += owned;
    }
    const PlayerLevelSaveData journey = PlayerLevelServiceSave ? *PlayerLevelServiceSave : PlayerLevelSaveData();
    return {journey.PlayerLevel, journey.AccumulatedExp, std::ssize(journey.MilestoneRewardsClaimed), fragments,
            std::ssize(paidAlbumPages)};
}

std::vector<std::int64_t> AccountSaves::Balances() const {
    const ArtistCollectionData album = artist_collection_data ? *artist_collection_data : ArtistCollectionData();
    return {Coins(), album.StickerStar, album.ArtistFragment};
}

}  // namespace game
