#pragma once
#include "game/kit/signals/Listening.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/ui/TextPanel.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game::tabbyfray {

// A lantern for each level; those that are open are lit.
class MapPanel final : public TextPanel, protected Listening {
public:
    void ClickBtn(std::string btnName) override;
    void UpdatePanelText() override;
    void UpdateAllChapterAndButtons();
    void UpdateSingleButton(const std::string& btnName, engine::Button* button);
    void UpdateChapter(int process, engine::Image* image);
    void Gameend();
    DESCRIBED(MapPanel, Gameend)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void StandAt(GameConstHelper::Level furthest);  // Tabby, below its lantern
};

}  // namespace game::tabbyfray
