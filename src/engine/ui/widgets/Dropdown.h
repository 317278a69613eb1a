#pragma once
#include "engine/ui/widgets/Control.h"

namespace engine {

class Label;

// One of several choices. A tap opens the panel, which has a line for each: copies of `line`, a part of the panel that
// is never seen itself. Below a line, "Text" has its words and "Chosen" shows that it is the one.
class Dropdown final : public Control, public IPointerClick {
public:
    std::vector<std::string> options;
    Ref<Label> label;  // shows the choice
    Ref<Entity> panel, line;
    Event<int> changed;

    int Value() const { return value_; }
    void Set(int value);
    void SetSilently(int value);
    void SetOptions(std::vector<std::string> all);
    void Open();
    void Close();
    bool IsOpen() const { return !lines_.empty(); }

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent& event) override;
    DESCRIBED(Dropdown, options, label, panel, line, changed, (value_, "value"), Set, Open, Close)

private:
    void Show();
    void Choose(int value);
    bool CloseByBackKey();
    int value_ = 0;
    std::vector<Ref<Entity>> lines_;
};

}  // namespace engine
