#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// What good drumming in the yard adds up to. When it is full, one great strike is free.
class FeverMgr : public BaseManager<FeverMgr> {
public:
    static constexpr int MaxFever = 150;
    int CurFever() const { return _curFever; }
    void SetCurFever(int fever);  // raises E_Fever_Change when the value changes
    void AddFever(int addNum) { SetCurFever(std::min(_curFever + addNum, MaxFever)); }
    void ResetFever() { SetCurFever(0); }
    void PlayFinalSkill(engine::Vec3 pos);

private:
    int _curFever = 0;
};

}  // namespace game::tabbyfray
