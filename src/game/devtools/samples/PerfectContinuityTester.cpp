#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"
#include "game/effects/combo/streak/PerfectContinuity.h"

namespace game {

// Tries the combo's digits without a play: they stand beside it in the scene samples/gallery-digits.
class PerfectContinuityTester : public engine::Component {
public:
    engine::Ref<PerfectContinuity> _perfectContinuity;  // none: the one beside it
    int _testPerfectNumber = 199;
    float _testFillProgress = 0;  // 0 to 100
    bool _autoAnimate = false;    // fills them by itself, one gradient after the other
    float _animateSpeed = 20;     // a second

    void TestShowPerfect() const {
        if (_perfectContinuity) _perfectContinuity->ShowPerfect(_testPerfectNumber);
    }
    void TestFill0() { _testFillProgress = 0; }
    void TestFill25() { _testFillProgress = 25; }
    void TestFill50() { _testFillProgress = 50; }
    void TestFill75() { _testFillProgress = 75; }
    void TestFill100() { _testFillProgress = 100; }
    void TestNextGradient() {
        if (_perfectContinuity) _perfectContinuity->NextColorGradient();
        TestFill0();
    }
    void TestResetGradient() {
        if (_perfectContinuity) _perfectContinuity->ResetColorGradient();
        TestFill0();
    }
    DESCRIBED(PerfectContinuityTester, _perfectContinuity, _testPerfectNumber, _testFillProgress, _autoAnimate,
              _animateSpeed, TestShowPerfect, TestFill0, TestFill25, TestFill50, TestFill75, TestFill100,
              TestNextGradient, TestResetGradient)

private:
    void OnFirstFrame() override {
        if (!_perfectContinuity) _perfectContinuity = Owner().Get<PerfectContinuity>();
        if (!_perfectContinuity) engine::LogError("PerfectContinuityTester: there are no digits to try.");
        TestShowPerfect();
    }

    void OnFrame() override {
        if (_autoAnimate) _testFillProgress += _animateSpeed * engine::TheClock().delta;
        if (_autoAnimate && _testFillProgress >= 100) TestNextGradient();
        if (_perfectContinuity) _perfectContinuity->FillProgress(_testFillProgress);
    }
};

}  // namespace game
