#pragma once
#include "engine/base/events/Event.h"
#include "engine/motion/animators/AnimatorController.h"
#include "engine/scene/Component.h"

namespace engine {

class BoundClip;
class Clock;

// Plays the states of its controller on its object and those below. What is set in a frame takes effect in it.
//
//     animator.SetTrigger("Click");          // a trigger is on until a way takes it
//     animator.PlayFrom("Chest_Idle", 0);    // at once, from the start
class Animator final : public Component {
public:
    Ref<AnimatorController> Controller() const { return controller_; }
    void SetController(Ref<AnimatorController> controller);  // another one begins anew, even while one runs
    float speed = 1;
    bool unscaled = false;  // goes on while the game's time stands still

    void SetTrigger(std::string name);
    void ResetTrigger(std::string name);
    void SetBool(std::string name, bool on) { SetValue(std::move(name), on); }
    void SetInt(std::string name, int number) { SetValue(std::move(name), number); }
    void SetFloat(std::string name, float number) { SetValue(std::move(name), number); }
    bool GetBool(const std::string& name) const { return Value(name) != 0; }
    int GetInt(const std::string& name) const { return static_cast<int>(Value(name)); }
    float GetFloat(const std::string& name) const { return static_cast<float>(Value(name)); }

    void Play(std::string state);                  // goes on if it is the current one
    void PlayFrom(std::string state, float part);  // 0 is the start of its clip, 1 the end
    void Update(float seconds);                    // moves on at once

    // The current state; while one passes into the next, still the first of the two.
    const std::string& State() const;
    bool IsIn(std::string_view state) const;
    double StateTime() const;    // parts of its clip that have passed: 2.5 is the middle of the third round
    float StateSeconds() const;  // length of its clip
    bool InTransition() const { return next_.state != nullptr; }
    float TransitionSeconds() const { return way_ ? way_->seconds : 0; }
    const std::string& NextState() const;

    Event<const std::string&> entered, left;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Animator, (Controller, Sets(&Animator::SetController), "controller"), speed, unscaled, SetTrigger,
              ResetTrigger, SetBool, SetInt, SetFloat, Play, PlayFrom, entered, left)

private:
    template <class T>
    friend class Movers;
    struct Playing {
        const AnimatorState* state = nullptr;
        std::shared_ptr<BoundClip> clip;
        double part = 0;
        bool isNew = true;  // what stands at its very start is still to be called
    };
    struct Given {
        double number = 0;
        bool isTrigger = false;
    };
    void Step(const Clock& clock);
    void Begin();
    void SetValue(std::string name, double number);
    double Value(const std::string& name) const;
    Playing Enter(int state, float part);
    void Jump(int state, float part);
    double Rate(const Playing& playing) const;  // parts a second
    const AnimatorWay* FindWay(float seconds, float& wait, double& until) const;
    bool IsOpen(const AnimatorWay& way) const;
    void Take(const AnimatorWay& way);
    bool Arrive();
    void MoveBy(Playing& playing, float seconds);
    bool Pass(Playing& playing, double to);  // false when a call has changed what plays
    bool Leave(const AnimatorState& state);
    void Show() const;

    Ref<AnimatorController> controller_;
    std::map<std::string, Given> values_;
    std::vector<std::shared_ptr<BoundClip>> clips_;  // for each state, bound when it first plays
    Playing now_, next_;
    const AnimatorWay* way_ = nullptr;
    float passed_ = 0;         // seconds since `way_` was taken
    std::uint32_t jumps_ = 0;  // changes whenever something else begins to play
};

}  // namespace engine
