#pragma once
#include "engine/type.h"

// The names are language codes, as in the names of the text folders.
enum class LanguageType { en, vi, pt, th, zh, ko, ja, de, it, es, fr, id, ru, nl, tr, pl };
ENUM_NAMES(LanguageType, en, vi, pt, th, zh, ko, ja, de, it, es, fr, id, ru, nl, tr, pl)
