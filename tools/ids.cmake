# Generates enumerations from names in content, for code (EffectId::STUN) and templates (steam="STUN"). After a name has
# changed, the next build reports all uses of the old one with file and line.
#
# ids(ENUM FILE PATTERN): each line of FILE that matches PATTERN adds a constant to ENUM. The first group of PATTERN is its
# value, the second its name. If the first group is not a number, the lines are counted.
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
      refuse(${file} "${line}" "\"${name}\" is not a valid name: use letters, digits and _, and begin with a letter")
    elseif(names MATCHES "\"${name}\"")
      refuse(${file} "${line}" "the name ${name} is already in use")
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

// Generated from @file@: edit that file instead.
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
