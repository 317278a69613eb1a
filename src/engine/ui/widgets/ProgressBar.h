#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {

class RectBox;

// Shows a part of a whole: `fill` reaches that far into its parent's box. An image of mode Filled there is filled
// instead.
class ProgressBar final : public Component {
public:
    Ref<RectBox> fill;
    float Value() const { return value_; }
    void Set(float value);  // 0 to 1
    Tween SlideTo(float value, double seconds);

protected:
    void OnCreated() override;
    DESCRIBED(ProgressBar, fill, (Value, Sets(&ProgressBar::Set), "value"))

private:
    float value_ = 0;
    bool isCreated_ = false;
    float roundEnds_ = -1;  // how wide the fill is at the least; none of it is seen at 0, nor beyond the whole at 1
};

}  // namespace engine
