/*
 * A tab that swaps its sprite and text colour when selected and then runs the action its owner
 * gave it. Other tabs are not deselected here; that is left to whoever sets the action.
 */
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

using namespace engine;

namespace intro {

class Tab : public Component {
public:
    Ref<Image> imgBackground;
    Ref<Sprite> normalSprite, selectedSprite;
    Ref<Label> txtName;
    Color normalTextColor, selectedTextColor;
    Event<> selectAction;
    std::string tabContext;  // the name of what it stands for
    bool isSelected = false;

    void SetUp(std::string context, Delegate<void()> action) {
        tabContext = std::move(context);
        // A tab that is set up again drops its earlier action.
        selectAction.Clear();
        selectAction += std::move(action);
    }
    void SetSelected(bool selected) {
        isSelected = selected;
        imgBackground->SetSprite(selected ? selectedSprite : normalSprite);
        txtName->SetColor(selected ? selectedTextColor : normalTextColor);
    }
    void PressButton() {
        // Selected first, so the action already finds `isSelected` true.
        SetSelected(true);
        selectAction();
    }
    DESCRIBED(Tab, imgBackground, normalSprite, selectedSprite, txtName, normalTextColor, selectedTextColor,
              selectAction, tabContext, isSelected, SetSelected, PressButton)

private:
    // Brings the look in line with a selection set beforehand.
    void OnFirstFrame() override { SetSelected(isSelected); }
};

}  // namespace intro

}  // namespace game
