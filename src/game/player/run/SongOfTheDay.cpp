// Whoever asks about the song of the day is answered by the player's own choice, else by the game's.
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/GameService.h"
#include "game/player/GlobalService.h"
#include "game/songlists/daily/ISongOfTheDay.h"

namespace game {
namespace {

constexpr int kPositionWithoutService = 2;

IDailySongChoiceService* DailyChoice() {
    const bool offered = Singleton::FeatureConfig().DailySongChoiceSOTDConfig.IsEnabled();
    return offered ? FindGameService<IDailySongChoiceService>() : nullptr;
}

}  // namespace

bool GlobalService::EnableDailySongChoice() const { return DailyChoice() != nullptr; }
bool GlobalService::UseDailyChooseSong() const {
    const IDailySongChoiceService* choice = DailyChoice();
    return choice && choice->GetSOTD();
}
ISongOfTheDay* GlobalService::SongOfTheDay() const {
    if (UseDailyChooseSong()) return DailyChoice();
    return FindGameService<ISOTDService>();
}

bool GlobalService::IsSOTDExist() const {
    const ISongOfTheDay* today = SongOfTheDay();
    return today && today->IsSOTDExist();
}
std::optional<SongIds> GlobalService::songOfTheDayID() const {
    const ISongOfTheDay* today = SongOfTheDay();
    return today ? today->GetSOTD() : std::nullopt;
}
bool GlobalService::IsSongOfTheDay(std::string_view zrmId, int id) const {
    const ISongOfTheDay* today = SongOfTheDay();
    return today && today->IsSongOfTheDay(id, zrmId);
}
void GlobalService::SetSOTDPlayed() {
    if (ISongOfTheDay* today = SongOfTheDay()) today->SetSOTDPlayed();
}
bool GlobalService::IsSongOfTheDayPlayed() const {
    const ISongOfTheDay* today = SongOfTheDay();
    return today && today->IsPlayedToday();
}
engine::DateTime GlobalService::endOfSOTD() const {
    const ISongOfTheDay* today = SongOfTheDay();
    return today ? today->EndOfDay() : engine::DateTime();
}
int GlobalService::sotdPosition() const {
    const ISongOfTheDay* today = SongOfTheDay();
    return today ? today->SOTDPosition() : kPositionWithoutService;
}

}  // namespace game
