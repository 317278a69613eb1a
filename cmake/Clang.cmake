# The compiler, unless CMAKE_CXX_COMPILER names one; include this before project(). packages.txt lists the same ones.
find_program(CMAKE_CXX_COMPILER NAMES clang++-21 clang++-19 REQUIRED)
