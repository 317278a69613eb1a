#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace engine {
class Image;
}  // namespace engine

namespace game::tabbyfray {

// A level was won: how fast or how well, and what next.
class LevelWinPanel final : public BasePanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    void UpdatePanelText() override;
    void OnClickNext();  // the next level, or the end of the story
    void UpdateTime(float time);
    static std::string TimeText(float seconds);                 // "00:01:05"
    static void ShowPicture(engine::Image* image, bool isWin);  // in the language of the moment
    DESCRIBED(LevelWinPanel)

private:
    void ShowCats();
};

}  // namespace game::tabbyfray
