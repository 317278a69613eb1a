#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// What a language writes between the thousands of a number, before its decimals, and behind parts of a hundred.
struct NumberMarks {
    char thousands = ',', decimals = '.';
    std::string_view percent = "%";
};
NumberMarks& TheNumberMarks();  // of this run, for every grouped form of FormatNumber

}  // namespace engine
