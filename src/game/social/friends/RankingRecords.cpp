#include "game/social/friends/RankingRecords.h"

#include <unicode/ucol.h>

#include "game/player/run/MultiplierSystem.h"
#include "game/social/SocialHelpers.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

bool ComesLaterInAlphabet(const std::string& a, const std::string& b) {
    UErrorCode status = U_ZERO_ERROR;
    static const icu::LocalUCollatorPointer english(ucol_open("en_US", &status));
    if (english.isNull()) return a > b;
    return ucol_strcollUTF8(english.getAlias(), a.c_str(), -1, b.c_str(), -1, &status) == UCOL_GREATER;
}

}  // namespace

OnePlayerRankingData::Results OnePlayerRankingData::RankDict() const {
    if (new_rank || !rank) return new_rank.value_or(Results());
    Results results;
    for (const auto& [song, result] : *rank) results[song] = result;
    return results;
}

InfoPlayerInSong InfoPlayerInSong::Of(const OnePlayerRankingData& player, const SmallPlayerSongModel& result) {
    return {player.id,    player.name,   result.score,      result.scoreMult == 0 ? result.score : result.scoreMult,
            result.star,  result.crown,  player.multiplier, player.level,
            player.isVip, player.country};
}

void InfoInASong::AddOrUpdatePlayer(const InfoPlayerInSong& entry) {
    const auto known = std::ranges::find(listPlayer, entry.player_id, &InfoPlayerInSong::player_id);
    if (known == listPlayer.end()) listPlayer.push_back(entry);
    else *known = entry;
}

bool InfoInASong::AddorUpdateMeScore(const InfoPlayerInSong& me) {
    const auto own = std::ranges::find(listPlayer, me.player_id, &InfoPlayerInSong::player_id);
    const bool changed = own == listPlayer.end() || own->crown < me.crown || own->star < me.star ||
                         own->score < me.score || own->scoreMult < me.scoreMult;
    if (own == listPlayer.end()) {
        listPlayer.push_back(me);
    } else {
        own->star = own->crown < me.crown ? me.star : std::max(own->star, me.star);
        own->crown = std::max(own->crown, me.crown);
        own->score = std::max(own->score, me.score);
        own->scoreMult = std::max(own->scoreMult, me.scoreMult);
        own->multiplier = MultiplierSystem::Instance().CurrentMultiplier();
    }
    rankMeOld = rankMe;
    Sort();
    UpdateRankMe(me.player_id);
    return changed;
}

void InfoInASong::Sort() {
    const auto keyOf = [isMultiplied =
                            MultiplierSystem::Instance().IsUsingMultiplier()](const InfoPlayerInSong& entry) {
        const int stars = entry.star == 0 && entry.crown > 0 ? entry.crown + kStars : entry.star;
        return std::tuple(isMultiplied ? entry.scoreMult : entry.score, entry.crown, stars);
    };
    std::ranges::stable_sort(listPlayer, [&](const InfoPlayerInSong& a, const InfoPlayerInSong& b) {
        return keyOf(a) != keyOf(b) ? keyOf(a) > keyOf(b) : ComesLaterInAlphabet(a.player_name, b.player_name);
    });
}

void InfoInASong::UpdateRankMe(const std::string& id) {
    const auto own = std::ranges::find(listPlayer, id, &InfoPlayerInSong::player_id);
    rankMe = own == listPlayer.end() ? -1 : static_cast<int>(own - listPlayer.begin());
}

std::vector<InfoPlayerInSong> AllSongRanking::GetListPlayerBySongId(const std::string& songKey) {
    const auto song = DicSong.find(songKey);
    if (song == DicSong.end()) return {};
    song->second.Sort();
    return song->second.listPlayer;
}

std::vector<InfoPlayerInSong> AllSongRanking::GetListPlayerBySongIdWithCurMult(const std::string& songKey) {
    std::vector<InfoPlayerInSong> list = GetListPlayerBySongId(songKey);
    const int current = MultiplierSystem::Instance().CurrentMultiplier();
    std::erase_if(list, [current](const InfoPlayerInSong& entry) { return entry.multiplier != current; });
    return list;
}

std::vector<OnePlayerRankingData> AllSongRanking::GetAllFriendByList() const {
    std::vector<OnePlayerRankingData> list;
    for (const auto& [id, player] : dicFriend) list.push_back(player);
    return list;
}

std::vector<OnePlayerRankingData> AllSongRanking::GetDescFriendList() const {
    std::vector<OnePlayerRankingData> list = GetAllFriendByList();
    if (const LevelRankingService& service = LevelRankingService::Instance(); service.IsInit()) {
        list.push_back(*service.playerMe);
        list.back().name = ShownName();  // the name and the level may have changed since
        list.back().level = ShownLevel();
    }
    std::ranges::stable_sort(list, std::greater(), [](const OnePlayerRankingData& player) {
        return std::int64_t{player.totalCrown} * 10000 + std::int64_t{player.level} * 100 + player.totalStar;
    });
    return list;
}

int AllSongRanking::GetMeRankInFriendLeaderBoard() const {
    const LevelRankingService& service = LevelRankingService::Instance();
    if (!service.IsInit()) return -1;
    const std::vector<OnePlayerRankingData> list = GetDescFriendList();
    return static_cast<int>(std::ranges::find(list, service.playerMe->id, &OnePlayerRankingData::id) - list.begin()) +
           1;
}

std::optional<OnePlayerRankingData> AllSongRanking::GetFriendInIndexRank(int position) const {
    const std::vector<OnePlayerRankingData> list = GetDescFriendList();
    if (position < 1 || position > std::ssize(list)) return {};
    return list[static_cast<std::size_t>(position - 1)];
}

}  // namespace game
