#include "game/tiles/older/ChooseTiles.h"

#include "engine/ui/Image.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

enum Style : int { kUsual = 0, kOfTheme = 1 };

void Choose(Style style) {
    GlobalService::Instance().SetStylesTiles(style);
    MessageBus::Announce({MessageBusType::ChangeTilesThems, 0});
}

}  // namespace

std::size_t ChooseTiles::PictureOf(std::string_view theme) {
    static constexpr std::array<std::string_view, 7> kThemes{"BLUESKY",  "ROCKCONCERT",     "VALLEY",   "SUMMER",
                                                             "WORLDCUP", "INDEPENDENCEDAY", "POPULAR_2"};
    const auto found = std::ranges::find(kThemes, theme);
    return found == kThemes.end() ? 0 : static_cast<std::size_t>(found - kThemes.begin());
}

void ChooseTiles::OnEnabled() {
    const GlobalService& global = GlobalService::Instance();
    const std::size_t picture = PictureOf(global.actionPhaseThemes);
    if (picture < listImgThemes.size()) themeImg->SetSprite(listImgThemes[picture]);
    const bool isOfTheme = global.GetStylesTiles() == kOfTheme;
    toogleThems->SetSilently(isOfTheme);
    toogleCurrent->SetSilently(!isOfTheme);
}

void ChooseTiles::OnChooseTileCurrent() const {
    if (toogleCurrent->IsOn()) Choose(kUsual);
}
void ChooseTiles::OnChooseTileThems() const {
    if (toogleThems->IsOn()) Choose(kOfTheme);
}

}  // namespace game
