#pragma once

namespace engine {

// What a language writes between the thousands of a number, and before its decimals.
struct NumberMarks {
    char thousands = ',', decimals = '.';
};
NumberMarks& TheNumberMarks();  // of this run, for every grouped form of FormatNumber

}  // namespace engine
