#include "game/devtools/samples/TestSystemFont.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/TestTexts.h"

namespace game::samples {
namespace {

std::string Line(const std::string& key) { return key + ": " + LocalizationData::Get(key); }

}  // namespace

void TestSystemFont::OnFirstFrame() {
    buttonOnOff->clicked += {this, &TestSystemFont::OnButtonClick};
    if (buttonSwitchMode) buttonSwitchMode->clicked += {this, &TestSystemFont::OnSwitchModeClick};
    LocalizationData::OnLocalize() += {this, &TestSystemFont::GenerateText};
    ShowMode();
    GenerateText();
}
void TestSystemFont::ShowMode() const {
    if (modeStatusText) modeStatusText->text = _isMultipleObjectsMode ? "Mode: Multiple Objects" : "Mode: Single Text";
}

void TestSystemFont::Clear() {
    for (const auto& text : std::exchange(_spawnedTexts, {})) {
        if (text) engine::Destroy(*text);
    }
    if (!textMeshProUGUI) return;
    textMeshProUGUI->text.clear();
    textMeshProUGUI->Owner().SetActive(false);
}
void TestSystemFont::GenerateText() {
    Clear();
    if (_isMultipleObjectsMode) {
        if (!textPrefab || !container) return;
        for (const std::string& key : LocalizationData::Keys()) {
            engine::Entity& copy = engine::Copy(*textPrefab, container.Get());
            copy.Get<engine::Label>()->text = Line(key);
            copy.SetActive(true);
            _spawnedTexts.emplace_back(copy);
        }
    } else if (textMeshProUGUI) {
        for (const std::string& key : LocalizationData::Keys()) textMeshProUGUI->text += Line(key) + "\n";
        textMeshProUGUI->Owner().SetActive(true);
    }
}

void TestSystemFont::OnButtonClick() const {
    content->SetActive(!content->OwnActive());
    buttonOnOff->Owner().GetBelow<engine::Label>()->text = content->OwnActive() ? "OFF" : "ON";
}
void TestSystemFont::OnSwitchModeClick() {
    _isMultipleObjectsMode = !_isMultipleObjectsMode;
    ShowMode();
    GenerateText();
}

}  // namespace game::samples
