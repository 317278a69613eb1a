#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game::samples {

// Shows every text of the game in the current language, in one label or one for each, to see whether the device has
// letters for all of them.
class TestSystemFont : public engine::Component {
public:
    engine::Ref<engine::Label> textMeshProUGUI;  // all in one
    engine::Ref<engine::Button> buttonOnOff, buttonSwitchMode;
    engine::Ref<engine::Entity> content;
    engine::Ref<engine::Label> modeStatusText;
    engine::Ref<engine::Entity> textPrefab, container;  // of one for each

    void OnButtonClick() const;
    void OnSwitchModeClick();
    void GenerateText();
    DESCRIBED(TestSystemFont, textMeshProUGUI, buttonOnOff, buttonSwitchMode, content, modeStatusText, textPrefab,
              container)

private:
    void OnFirstFrame() override;
    void ShowMode() const;
    void Clear();

    bool _isMultipleObjectsMode = false;
    std::vector<engine::Ref<engine::Entity>> _spawnedTexts;
};

}  // namespace game::samples
