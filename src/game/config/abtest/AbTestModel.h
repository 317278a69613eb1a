#pragma once
#include "engine/base/types/Type.h"

namespace game {

enum class AbTestState : int { NONE = 0, STOP = 1, RUN = 2, FOCUS = 3 };

// One A/B test: what it is called, for whom it runs, and the data of each of its options.
struct AbTestModel {
    std::string abName = "AB_CONTINUE_APR1";
    std::vector<std::string> eventName;          // logged when the option is drawn
    int percentUserAb = 5;                       // weight of this test among those that run
    std::string state = "FOCUS";                 // RUN, FOCUS, STOP or NONE
    std::vector<int> percentOps = {50, 25, 25};  // weight of each option
    int focusOp = 0;                             // the option in force; negative: none
    std::string applyFor = "newuser";
    std::string dataJsonStr;
    std::vector<std::string> listData;  // for each option

    AbTestState State() const {
        using enum AbTestState;
        return state == "RUN" ? RUN : state == "FOCUS" ? FOCUS : state == "NONE" ? NONE : STOP;
    }
    DESCRIBED(AbTestModel, abName, eventName, percentUserAb, state, percentOps, focusOp, applyFor, dataJsonStr,
              listData)
};

struct AbtestVersionModel {
    int dataVersion = 0;
    std::vector<AbTestModel> data;
    DESCRIBED(AbtestVersionModel, dataVersion, data)
};

}  // namespace game
