// What play scripts may do to see the older lists at work: few songs of the catalogue have a price, and none a level
// or a place in the chart.
//
//     do terms 20 RUBY 40    song 20 costs 40 diamonds; also COIN with a price, and LEVEL with a level
//     do album 2 25          album 2 costs 25 diamonds, and may be tried
//     do chart 3 1 2         these songs lead the chart
//     do level 3             the player has that level, by which rewards and songs open
//     do win 27              the player wins that song, and the home list shows it
//     do tell samples/song-bought 20    opens that popup for song 20
//     do import /a/b.mp3     the player has brought that song

#include "engine/base/DateTime.h"
#include "engine/host/ScriptCommands.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/charts/imported/LocalSong.h"
#include "game/config/ConfigManager.h"
#include "game/kit/composition/GameService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/card/UnlockSongEffect.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTypes.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/unlock/SongUnlockRule.h"

namespace game {

using namespace engine;

namespace {

using Words = std::span<const std::string>;

void SetTerms(Words words) {
    const SongPtr song = words.size() == 3 ? CatalogueSong(NumberIn(words[0])) : nullptr;
    if (!song) throw std::runtime_error("it takes a song, a way to unlock it and a number");
    const SongTypes type = ConfigSongDataItem::GetTypesFromString(words[1]);
    const int number = NumberIn(words[2]);
    song->SetTypes_S(type);
    song->Category = 1 + song->id % 3;
    song->levelUnlock = type == SongTypes::LEVEL ? number : static_cast<int>(UnlockKind::Currency);
    song->priceRuby = type == SongTypes::RUBY ? number : 0;
    song->priceCoin = type == SongTypes::COIN ? number : 0;
}

void SellAlbum(Words words) {
    const std::shared_ptr<ConfigSongPack> packs = ConfigManager::Instance().configSongPack;
    const auto pack = packs && words.size() == 2 ? packs->GetPackById(words[0]) : nullptr;
    if (!pack) throw std::runtime_error("it takes an album and a price");
    pack->str_typeP = "DIAMOND";
    pack->priceDiamond = NumberIn(words[1]);
    pack->trialTime = 30;
}

void SetChart(Words ids) {
    constexpr int kRanksBefore[] = {3, 2, 1, 21};
    ChartDataParseResult chart;
    chart.last_time = DateTime::Now().Date().ToText("s");
    for (std::size_t i = 0; i < ids.size(); ++i)
        chart.data.push_back({NumberIn(ids[i]), 0, static_cast<int>(i) + 1, kRanksBefore[std::min<std::size_t>(i, 3)]});
    ChartRankingManager::Instance().SetChart(std::move(chart));
}

void SetLevel(Words words) {
    PlayerDataService::Instance().GetPlayerData().SetLevel(words.empty() ? 1 : NumberIn(words[0]));
}

void Win(Words words) {
    const SongPtr song = words.empty() ? nullptr : CatalogueSong(NumberIn(words[0]));
    auto* effect = FindGameService<UnlockSongEffectService>();
    if (!song || !effect) throw std::runtime_error("there is no such song");
    effect->UnlockSong(song, UNLOCK_METHOD::SONG_SPIN_REWARD, "song_spin", true);
}

void TellOf(Words words) {
    const SongPtr song = words.size() == 2 ? CatalogueSong(NumberIn(words[1])) : nullptr;
    if (!song || !SSSceneManager::Instance()) throw std::runtime_error("it takes a popup's scene and a song");
    SSSceneManager::Instance()->PopUp(words[0], song);
}

void Import(Words paths) {
    for (const std::string& path : paths) LocalSong::AddLocalSong("file://" + path);
}

AT_LOAD(AddScriptCommand("terms", &SetTerms) && AddScriptCommand("album", &SellAlbum) &&
        AddScriptCommand("chart", &SetChart) && AddScriptCommand("import", &Import) &&
        AddScriptCommand("level", &SetLevel) && AddScriptCommand("tell", &TellOf) && AddScriptCommand("win", &Win));

}  // namespace

}  // namespace game
