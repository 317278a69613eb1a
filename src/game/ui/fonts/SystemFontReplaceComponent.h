#pragma once
#include "engine/scene/Component.h"

namespace game {

class SystemFontNameList;

// Starts the SystemFontReplacer, and has it follow the language.
class SystemFontReplaceComponent : public engine::Component {
public:
    engine::Ref<SystemFontNameList> fontNameAsset;
    bool rebuildCanvases = true;  // what is laid out around texts is laid out anew

    DESCRIBED(SystemFontReplaceComponent, fontNameAsset, rebuildCanvases)

private:
    void OnEnabled() override { Start(SetUp()); }
    void OnDisabled() override;
    engine::Routine SetUp();
    void OnLanguageChanged();
};

}  // namespace game
