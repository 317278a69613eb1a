set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_SCAN_FOR_MODULES OFF)

# Float results must not depend on the optimiser, so no contraction.
# (std::stable_sort of this standard library calls a function that it calls deprecated itself.)
add_compile_options(-Wall -Wextra -Werror -Wno-deprecated-declarations -ffp-contract=off -fno-omit-frame-pointer -ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)
add_link_options(-fuse-ld=lld)

if(NOCTAVIA_TESTS)
    set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1")  # the engine, where the time goes, is optimised: see Folders.cmake
    add_compile_options(-fPIC)  # one kind of code for libraries and programs, so that they share precompiled headers
else()
    set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")
    add_link_options(-Wl,-z,pack-relative-relocs)  # 2 MB less to read at the start, and to keep
    add_link_options(-Wl,--icf=safe)  # folds identical code, but not where its address is asked for: delegates compare it
endif()

if(NOCTAVIA_SANITIZERS)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined)
    add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
    # What uses precompiled headers is shared only when these hold no time stamps, and no folder but the one they are
    # used in: see cmake/compile.
    add_compile_options("SHELL:-Xclang -fno-pch-timestamp" -isysroot .)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/cmake/compile ${CMAKE_SOURCE_DIR})
endif()
