# Numbers that content gives names to, as enumerations for the code: EffectId::STUN, and steam="STUN" in templates. A
# changed name is known with the next build, and everybody who uses an old one is named with file and line.
#
# ids(ENUM FILE PATTERN): ENUM has an entry for each line of FILE that fits, which gives its number and its name. Where
# the first part of PATTERN is no number, the lines are counted.
function(ids enum file pattern)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
  file(STRINGS ${file} lines REGEX ${pattern})
  set(values "")
  set(names "")
  set(count 0)
  foreach(line IN LISTS lines)
    string(REGEX MATCH ${pattern} line "${line}")
    set(number ${CMAKE_MATCH_1})
    string(TOUPPER ${CMAKE_MATCH_2} name)
    if(NOT number MATCHES "^[0-9]+$")
      set(number ${count})
    endif()
    math(EXPR count "${count} + 1")
    string(APPEND values "        ${name} = ${number},\n")
    string(APPEND names "        {\"${name}\", ${enum}::${name}},\n")
  endforeach()
  string(REGEX REPLACE "([a-z])([A-Z])" "\\1_\\2" header ${enum})
  string(TOLOWER ${header} header)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/names/ids/${header}.h @ONLY CONTENT
"#pragma once
#include \"engine/type.h\"

// Made from @file@: change it there.
struct @enum@ {
    enum Value : int {
        NONE = -1,
@values@    };
};
constexpr auto NamesOf(@enum@::Value) {
    return std::to_array<Engine::EnumName<@enum@::Value>>({
@names@    });
}
")
endfunction()

ids(EffectId content/effects/effects.xml "<effect id=\"([0-9]+)\" +name=\"([A-Z0-9_]+)\"")
ids(BulletId content/effects/effects.xml "<bullet id=\"([0-9]+)\" +name=\"([A-Z0-9_]+)\"")
ids(EnemyId content/templates/enemies.xml "name=\"Enemies/enemy_([0-9]+)\" called=\"([A-Z0-9_]+)\"")
ids(SoldierId content/templates/soldiers.xml "name=\"Soldiers/soldier_([0-9]+)\" called=\"([A-Z0-9_]+)\"")
ids(UiSound content/sounds/sounds.tsv "^(ui)/([a-z_]*[a-z])(_1)?\\.ogg")
