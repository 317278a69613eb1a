#pragma once

namespace game {

// Gives its object the scale that was authored for the screen's shape.
class ScaleObjectByScreen : public engine::Component {
public:
    engine::Vec3 vec_9_16{1}, vec_9_18{1}, vec_3_4{1}, vec_2_3{1}, vec_9_19{1};
    bool useFullScale = false;  // otherwise only tall screens count, all alike

    void Init();
    void InitFullScale();
    DESCRIBED(ScaleObjectByScreen, vec_9_16, vec_9_18, vec_3_4, vec_2_3, vec_9_19, useFullScale, Init, InitFullScale)

private:
    void OnFirstFrame() override { useFullScale ? InitFullScale() : Init(); }
};

}  // namespace game
