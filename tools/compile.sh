#!/bin/sh
# compile.sh CCACHE COMPILER ARGUMENTS...: compiles through ccache, except for precompiled headers, for which ccache could
# return outdated results. Their checksum covers all headers that they include, since the compiler's output itself differs
# on each run. So several build folders can share one cache.
export CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1
# Makes paths relative, so that other clones can use the cache; error messages still show absolute paths.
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
