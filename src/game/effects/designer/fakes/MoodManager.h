#pragma once
#include "game/effects/designer/Tools.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The mood by which fake notes choose their looks, 1 to 4. A tap moves it on.
class MoodManager : public TappedComponent {
public:
    engine::Ref<engine::Label> moodText;

    static int CurrentMoodIndex();
    static int CurrentMoodLevel() { return CurrentMoodIndex() + 1; }
    static void SetMoodLevel(int mood);
    DESCRIBED(MoodManager, moodText)

private:
    void OnFirstFrame() override { UpdateMoodText(); }
    void OnTap() override;
    void UpdateMoodText() const;
};

}  // namespace game
