#!/bin/sh
# compile.sh CCACHE COMPILER WORDS...: compiles through the compiler cache, except for precompiled headers. The cache
# would give out old ones: it takes a header's predecessor for all that it depends on, and overlooks changed comments.
case " $* " in
*" -x c++-header "*)
    for word; do
        [ "$previous" = -o ] && rm -f "$word" "$word.sum"
        previous=$word
    done
    export CCACHE_DISABLE=1 ;;
esac
CCACHE_SLOPPINESS=pch_defines,time_macros exec "$@"
