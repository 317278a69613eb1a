#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class AudioSource;
class ScrollView;
}  // namespace engine

namespace game::sablestep {

// The settings of the menu: four that can be changed, then the keys. Each is kept at once.
class MenuSettings final : public engine::Component {
public:
    static constexpr int kRows = 18;
    engine::Ref<engine::Entity> rowTemplate, list;
    engine::Ref<engine::ScrollView> view;
    engine::Ref<engine::AudioSource> sfxSource, musicSource;
    engine::Color rowColor, chosenColor;

    int configPosition = 0;
    int fullscreen = 0;
    float volumeBGM = 1, volumeSFX = 1, inputDelay = 0;
    int resetBindingCounter = 0;
    engine::Event<> moved, confirmed;  // for the menu's sounds

    void Begin();  // reads the kept values; those that were never set get their defaults
    void Open();
    void Move(int rows);     // -1 is up; after the last row comes the first
    void Change(int steps);  // changes the value of the chosen row
    void ResetBindings();    // asks twice first: only the third press resets
    DESCRIBED(MenuSettings, rowTemplate, list, view, sfxSource, musicSource, rowColor, chosenColor, configPosition,
              volumeBGM, volumeSFX, inputDelay, fullscreen)

private:
    void BuildRows();
    void ChangeAt(int row, int steps);
    void ApplyVolumes() const;
    void ApplyFullscreen() const;
    void UpdateRows() const;
    std::string ValueOf(int row) const;
    float baseSFXVolume = 1, baseBGMVolume = 1;
};

}  // namespace game::sablestep
