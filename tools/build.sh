# What ./run and ./test share. Sourced from the top folder.

say() { printf '\033[1m%s\033[0m\n' "$*" >&2; }
fail() { say "$*"; exit 1; }

# sources PATTERN...: the project's own files of these names.
sources() {
    local pattern
    for pattern; do
        find . \( -path ./build -o -path ./cmake -o -name '.?*' \) -prune -o -name "$pattern" -printf '%P\n'
    done
}

# Looks at the packages again only when their list or the machine's has changed.
install_packages() {
    local stamp=build/packages.ok
    [[ $stamp -nt tools/packages.txt && $stamp -nt /var/lib/dpkg/status ]] && return
    command -v dpkg-query >/dev/null || fail "This needs Debian 12 or 13. Elsewhere, install what tools/packages.txt lists."

    local package missing=() sudo=() release=13
    ! grep -q '^VERSION_ID="12"' /etc/os-release || release=12
    for package in $(sed "s/#.*//; s/^$release://; /^1[23]:/d" tools/packages.txt); do
        [[ $(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null) == installed ]] || missing+=("$package")
    done
    if ((${#missing[@]})); then
        say "Installing ${missing[*]}"
        ((EUID == 0)) || sudo=(sudo)
        "${sudo[@]}" apt-get update -qq &&
            "${sudo[@]}" env DEBIAN_FRONTEND=noninteractive \
                apt-get install -y -qq --no-install-recommends "${missing[@]}" ||
            fail "These packages could not be installed: ${missing[*]}"
    fi
    # The headers of an update bear old dates, so ninja doesn't see that a precompiled one has to be built anew.
    find build -name '*.pch' ! -exec clang -cc1 -x c++ -verify-pch {} \; -delete 2>/dev/null
    touch $stamp
}

# build release|developer|test TARGET...
build() {
    local kind=$1 lock
    shift
    mkdir -p build
    exec {lock}>build/lock
    flock --nonblock $lock || { say "Waiting for the build that is under way" && flock $lock; }
    install_packages
    # A build works only in the folder that it was made for.
    local folder
    folder=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$kind/CMakeCache.txt" 2>/dev/null) || :
    if [[ ! -f build/$kind/build.ninja || ! $folder -ef . ]]; then
        say "Preparing the $kind build"
        rm -rf "build/$kind"
        cmake --preset "$kind" --log-level=WARNING >/dev/null || fail "The build could not be prepared."
    fi
    say "Building"
    # Off a terminal ninja prints a line for each step, which buries the compiler's messages.
    local quiet=()
    [[ -t 1 ]] || quiet=(--quiet)
    ninja -C "build/$kind" "${quiet[@]}" "$@" || fail "The build failed."
    exec {lock}>&-
}
