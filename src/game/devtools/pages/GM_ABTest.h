#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Dropdown;
class Image;
class Label;
class Sprite;
class TextField;
}  // namespace engine

namespace game {

struct AbTestModel;

// The page that edits the configuration's A/B tests. Edits go into the configuration in force; applying keeps it for
// the next starts, which then fetch no other.
class GM_ABTest : public engine::Component {
public:
    engine::Ref<engine::Dropdown> tests, states;
    engine::Ref<engine::Label> percentUser;
    std::vector<engine::Ref<engine::Image>> btnOps;      // "-1", "0", "1", ...
    std::vector<engine::Ref<engine::TextField>> fields;  // an entry each of what is shown
    std::vector<engine::Ref<engine::Image>> views;       // the keys that choose it
    engine::Ref<engine::Sprite> focusOn, focusOff;

    static std::vector<AbTestModel*> GetData();  // by name

    void OnAbChange(int index);
    void OnStateChange(int index);
    void OnBtnFocusOp_Click(int op);
    void OnListData_Click() { Show(View::Data); }
    void OnListEvent_Click() { Show(View::Events); }
    void OnListPercent_Click() { Show(View::Weights); }
    void OnDataJson_Click() { Show(View::Json); }
    // These end the game.
    void OnApply_Click();
    void OnApplyAndClear_Click();
    void OnReloadFireBase();

    DESCRIBED(GM_ABTest, tests, states, percentUser, btnOps, fields, views, focusOn, focusOff, OnAbChange,
              OnStateChange, OnBtnFocusOp_Click, OnListData_Click, OnListEvent_Click, OnListPercent_Click,
              OnDataJson_Click, OnApply_Click, OnApplyAndClear_Click, OnReloadFireBase)

private:
    enum class View : std::uint8_t { Data, Events, Weights, Json };
    void OnCreated() override;
    void OnEnabled() override;
    void Refresh();
    void RefreshOpsBtn(bool wasChange);
    void Show(View view);
    void Write(std::size_t index, const std::string& text);
    AbTestModel* Model() const;  // looked up anew: the configuration may have been replaced by a fetched one

    std::string shown_;  // its name
    View view_ = View::Data;
};

}  // namespace game
