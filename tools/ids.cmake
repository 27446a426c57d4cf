# Numbers that content gives names to, as enumerations for the code: EffectId::STUN, and steam="STUN" in templates. A
# changed name is known with the next build, and everybody who uses an old one is named with file and line.
#
# ids(ENUM FILE PATTERN): ENUM has an entry for each line of FILE that fits, which gives its number and its name. Where
# the first part of PATTERN is no number, the lines are counted.
function(refuse file line why)
  execute_process(COMMAND grep -nF "${line}" "${CMAKE_CURRENT_SOURCE_DIR}/${file}" OUTPUT_VARIABLE found)
  string(REGEX REPLACE ":.*" "" number "${found}")
  message(FATAL_ERROR "${file}:${number}: ${why}")
endfunction()

function(ids enum file pattern)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
  file(STRINGS ${file} lines REGEX ${pattern})
  set(values "")
  set(names "")
  set(count 0)
  foreach(line IN LISTS lines)
    string(REGEX MATCH ${pattern} line "${line}")
    set(number ${CMAKE_MATCH_1})
    string(TOUPPER "${CMAKE_MATCH_2}" name)
    if(NOT name MATCHES "^[A-Z][A-Z0-9_]*$")
      refuse(${file} "${line}" "\"${name}\" cannot be a name: it needs letters, digits or _, and a letter first")
    elseif(names MATCHES "\"${name}\"")
      refuse(${file} "${line}" "${name} is the name of another one")
    endif()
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

ids(EffectId content/effects/effects.xml "<effect id=\"([0-9]+)\" +name=\"([^\"]*)\"")
ids(BulletId content/effects/effects.xml "<bullet id=\"([0-9]+)\" +name=\"([^\"]*)\"")
ids(EnemyId content/templates/enemies.xml "name=\"Enemies/enemy_([0-9]+)\" called=\"([^\"]*)\"")
ids(SoldierId content/templates/soldiers.xml "name=\"Soldiers/soldier_([0-9]+)\" called=\"([^\"]*)\"")
ids(UiSound content/sounds/sounds.tsv "^(ui)/([a-z_]*[a-z])(_1)?\\.ogg")
