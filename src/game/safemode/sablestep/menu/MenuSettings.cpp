#include "game/safemode/sablestep/menu/MenuSettings.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/host/Window.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/safemode/sablestep/KeyActions.h"
#include "game/safemode/sablestep/TwoLines.h"

namespace game::sablestep {
namespace {

enum Row : int { Music, Effects, Delay, FullScreen, FirstKey };
constexpr float kStep = 0.1f;

struct Range {
    const char *name, *key;
    float most;
    float MenuSettings::* value;
};
constexpr Range kRanges[] = {{"Music", "config-volumebgm", 2, &MenuSettings::volumeBGM},
                             {"Effects", "config-volumesfx", 2, &MenuSettings::volumeSFX},
                             {"Delay", "config-delay", 1, &MenuSettings::inputDelay}};

std::string NameOf(int row) {
    if (row < FullScreen) return kRanges[row].name;
    return row == FullScreen ? "Full screen" : KeyUses()[static_cast<std::size_t>(row - FirstKey)].name;
}

}  // namespace

void MenuSettings::Begin() {
    engine::Preferences& kept = engine::ThePreferences();
    if (!kept.Has("config-fullscreen")) kept.SetInt("config-fullscreen", 0);
    if (!kept.Has("config-volumesfx")) kept.SetFloat("config-volumesfx", 1);
    if (!kept.Has("config-volumebgm")) kept.SetFloat("config-volumebgm", 1);
    if (!kept.Has("config-delay")) kept.SetFloat("config-delay", 0);
    baseSFXVolume = sfxSource->Volume();
    baseBGMVolume = musicSource->Volume();
    fullscreen = kept.Int("config-fullscreen");
    for (const Range& range : kRanges) this->*range.value = kept.Float(range.key);
    ApplyVolumes();
    ApplyFullscreen();
    BuildRows();
}

void MenuSettings::BuildRows() {
    for (int row = 0; row < kRows; ++row) {
        engine::Entity& one = engine::Copy(*rowTemplate, list.Get());
        one.Find("Name")->Get<engine::Label>()->text = Said(NameOf(row));
        one.Find("Less")->SetActive(row < FirstKey);
        one.Find("More")->SetActive(row < FirstKey);
        one.Find("Less")->Get<engine::Button>()->clicked += {*this, [this, row] { ChangeAt(row, -1); }};
        one.Find("More")->Get<engine::Button>()->clicked += {*this, [this, row] { ChangeAt(row, 1); }};
        auto* face = one.Get<engine::Button>();
        face->SetInteractable(row == kRows - 1);
        if (row == kRows - 1) face->clicked += {this, &MenuSettings::ResetBindings};
    }
    UpdateRows();
}

void MenuSettings::Open() {
    Owner().SetActive(true);
    configPosition = 0;
    view->ScrollTo({0, 0});
    UpdateRows();
}

void MenuSettings::Move(int rows) {
    configPosition = (configPosition + rows + kRows) % kRows;
    view->SetPart({0, static_cast<float>(configPosition) / (kRows - 1)});
    UpdateRows();
    moved();
}

void MenuSettings::ChangeAt(int row, int steps) {
    configPosition = row;
    Change(steps);
}
void MenuSettings::Change(int steps) {
    engine::Preferences& kept = engine::ThePreferences();
    if (configPosition < FullScreen) {
        const Range& range = kRanges[configPosition];
        float& value = this->*range.value;
        constexpr float kSame = kStep / 2;  // volumes are compared with this tolerance: tenths do not add up exactly
        if (steps < 0 ? value <= kSame : value >= range.most - kSame) return UpdateRows();
        value = std::clamp(value + kStep * static_cast<float>(steps), 0.0f, range.most);
        kept.SetFloat(range.key, value);
        ApplyVolumes();
    } else if (configPosition == FullScreen) {
        fullscreen = fullscreen ? 0 : 1;
        kept.SetInt("config-fullscreen", fullscreen);
        ApplyFullscreen();
    } else {
        return UpdateRows();
    }
    kept.Save();
    UpdateRows();
    moved();
}

void MenuSettings::ResetBindings() {
    confirmed();
    if (++resetBindingCounter < 3) return;
    resetBindingCounter = 0;
    engine::ThePreferences().Delete("keybinds");
    engine::ThePreferences().Save();
}

void MenuSettings::ApplyVolumes() const {
    sfxSource->SetVolume(volumeSFX * baseSFXVolume);
    musicSource->SetVolume(volumeBGM * baseBGMVolume);
}
void MenuSettings::ApplyFullscreen() const { engine::Window::SetFullscreen(fullscreen != 0); }

std::string MenuSettings::ValueOf(int row) const {
    if (row < Delay) return engine::FormatNumber(this->*kRanges[row].value, "P0");
    if (row == Delay) return engine::Format("{0:N1} s", inputDelay);
    if (row == FullScreen) return Said(fullscreen ? "On" : "Off");
    return KeysOf(KeyUses()[static_cast<std::size_t>(row - FirstKey)]);
}
void MenuSettings::UpdateRows() const {
    const std::vector<engine::Entity*> rows = list->Children();
    for (int row = 0; row < static_cast<int>(rows.size()); ++row) {
        const engine::Entity& one = *rows[static_cast<std::size_t>(row)];
        one.Find("Value")->Get<engine::Label>()->text = ValueOf(row);
        one.Get<engine::Image>()->color = row == configPosition ? chosenColor : rowColor;
    }
}

}  // namespace game::sablestep
