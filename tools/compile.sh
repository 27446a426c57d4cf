#!/bin/sh
# compile.sh CCACHE COMPILER WORDS...: compiles through the compiler cache, except for precompiled headers. The cache
# would give out old ones: it takes a header's predecessor for all that it depends on, and overlooks changed comments.
# It knows them by the sum of all that they include, since no two are the same in their bytes: so folders can share it.
export CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1
# Other clones have other paths; messages name whole ones all the same.
export CCACHE_BASEDIR="${0%/tools/compile.sh}" CCACHE_ABSSTDERR=1
case " $* " in
*" -x c++-header "*)
    for word; do
        [ "$previous" = -o ] && header=$word
        previous=$word
    done
    rm -f "$header" "$header.sum"
    export CCACHE_DISABLE=1
    "$@" && sed 's/^[^:]*: //; s/\\$//' "$header.d" | xargs cat | sha256sum >"$header.sum" ;;
*) exec "$@" ;;
esac
