#include "game/session/tutorials/MusicalizationTut.h"

#include "engine/files/Preferences.h"
#include "engine/ui/Image.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

// The older record of what was shown: a sum.
constexpr std::pair<MusicTut, int> kSums[] = {
    {MusicTut::SlideTile_Tutorial, 1}, {MusicTut::CompanionTile_Tutorial, 2}, {MusicTut::BigTile_Tutorial, 4}};

}  // namespace

void RememberAsTaught(MusicTut tutorial) {
    engine::Preferences& kept = engine::ThePreferences();
    for (const auto& [one, value] : kSums) {
        if (one == tutorial) kept.SetInt("music_tut", kept.Int("music_tut") + value);
    }
    kept.SetInt("music_tut_" + std::to_string(static_cast<int>(tutorial)), 1);
}

void MusicalizationTut::ShowTuts(std::queue<int> tutorials, engine::Delegate<void()> finalCallBack) {
    if (tutorials.empty()) return;
    const int next = tutorials.front();
    tutorials.pop();
    if (tutorials.empty()) return ShowTut(next, std::move(finalCallBack));
    ShowTut(next, {*this, [this, tutorials, finalCallBack] { ShowTuts(tutorials, finalCallBack); }});
}

MusicTut MusicalizationTut::PageOf(MusicTut tutorial) const {
    if (tutorial != MusicTut::SpamTile_Tutorial || !themeManager_) return tutorial;
    const SpamNoteConfig& spam = Singleton::FeatureConfig().SpamNote.Config();
    return spam.IsSpecialThemeSong(themeManager_->GetCurrentThemeID()) ? MusicTut::SpamTileVariant_Tutorial : tutorial;
}

void MusicalizationTut::HidePages() const {
    for (const auto& [tutorial, page] : pages) {
        if (page) page->SetActive(false);
    }
}

void MusicalizationTut::ShowTut(int tut, engine::Delegate<void()> callBack) {
    const auto tutorial = static_cast<MusicTut>(tut);
    Owner().SetActive(true);
    cbAfterClose_ = std::move(callBack);
    backgroundImage->Owner().SetActive(true);
    gotIt->SetActive(false);
    okToClose_ = false;
    HidePages();
    if (const auto page = pages.find(PageOf(tutorial)); page != pages.end() && page->second) {
        page->second->SetActive(true);
    }
    RememberAsTaught(tutorial);
    engine::ThePreferences().Save();
    EndRoutines();
    Start(AllowClosing());
}

engine::Routine MusicalizationTut::AllowClosing() {
    co_await engine::Seconds(1);
    okToClose_ = true;
    gotIt->SetActive(true);
}

void MusicalizationTut::OnCloseClick() {
    if (!std::exchange(okToClose_, false)) return;
    HidePages();
    backgroundImage->Owner().SetActive(false);
    gotIt->SetActive(false);
    if (const auto callBack = std::exchange(cbAfterClose_, {})) callBack();
}

}  // namespace game
