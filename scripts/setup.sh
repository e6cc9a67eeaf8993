# Shared by ./play and ./check: finds what a machine lacks, installs it where that is possible, and says so where it is not.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

can_install() { command -v apt-get >/dev/null && { [[ $(id -u) -eq 0 ]] || command -v sudo >/dev/null; }; }

as_root() { if [[ $(id -u) -eq 0 ]]; then "$@"; else sudo "$@"; fi; }

install_packages() {
    [[ $# -gt 0 ]] || return 0
    if can_install; then
        echo "Installing: $*"
        # One source that is out of reach must not keep the others from being used.
        as_root apt-get update -qq
        as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null && return
    fi
    if command -v apt-get >/dev/null; then
        echo "This computer lacks some libraries or tools. Please run this line as root, and then start again:"
        echo "apt-get update && apt-get install -y --no-install-recommends$(printf " '%s'" "$@")"
    else
        echo "This computer lacks what Debian calls: $*. Please install that with your package manager."
    fi
    return 1
}

lacks() { [[ $libraries != *"$1"* ]]; }

# What .NET needs: the letters of all languages, safe connections, and something to fetch it with.
runtime_packages() {
    if lacks libicuuc.so; then echo '^libicu[0-9]+$'; fi
    if lacks libssl.so; then echo openssl; fi
    $has_dotnet && return
    [[ -e /etc/ssl/certs/ca-certificates.crt || ! -e /etc/debian_version ]] || echo ca-certificates
    command -v curl >/dev/null || echo curl
}

# OpenGL, and what a window needs of X.
window_packages() {
    if lacks libGL.so.1; then printf '%s\n' libgl1 libglx-mesa0 libgl1-mesa-dri; fi
    for pair in libX11.so.6:libx11-6 libXcursor.so.1:libxcursor1 libXi.so.6:libxi6 libXinerama.so.1:libxinerama1 libXrandr.so.2:libxrandr2; do
        if lacks "${pair%:*}"; then echo "${pair#*:}"; fi
    done
}

# A virtual screen, a window manager for it, and a hand that presses keys there.
screen_packages() {
    command -v Xvfb >/dev/null || printf '%s\n' xvfb libgl1-mesa-dri
    for tool in openbox xdotool wmctrl; do command -v "$tool" >/dev/null || echo "$tool"; done
}

# Provides the .NET SDK, and the packages of the groups that are named, with one installation: runtime, window, screen.
need() {
    local has_dotnet=false libraries group missing=()
    find_dotnet && has_dotnet=true
    if [[ $(uname) == Linux ]] && libraries=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p 2>/dev/null); then
        mapfile -t missing < <(for group in "$@"; do "${group}_packages"; done | sort -u)
        install_packages ${missing[@]+"${missing[@]}"} || exit 1
    fi
    $has_dotnet && return
    provide_dotnet
    find_dotnet || { echo "Drayline needs the .NET SDK 10 or newer: https://dotnet.microsoft.com/download"; exit 1; }
}

# The system's SDK, else the player's own. Built programs look for .NET only in $DOTNET_ROOT and in the system's folders, and the command
# can be a link or a wrapper, so it is asked where it lies.
find_dotnet() {
    local command sdk
    for command in dotnet "${DOTNET_ROOT:-$HOME/.dotnet}/dotnet" "$HOME/.dotnet/dotnet"; do
        sdk=$("$command" --list-sdks 2>/dev/null | grep '^[1-9][0-9]\.' | tail -1) || continue
        sdk=${sdk#*[}
        export DOTNET_ROOT=${sdk%/sdk]}
        [[ $command == dotnet ]] || export PATH=${command%/dotnet}:$PATH
        return 0
    done
    return 1
}

# Ubuntu has a package of the SDK, Debian has none. Microsoft's script needs no rights; it runs only when it has come whole.
provide_dotnet() {
    if can_install && apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1; then
        install_packages dotnet-sdk-10.0
        return
    fi
    local script
    echo "Fetching the .NET SDK from Microsoft into ~/.dotnet ..."
    script=$(mktemp)
    curl --proto =https --fail --silent --show-error --location --output "$script" https://dot.net/v1/dotnet-install.sh \
        && bash "$script" --channel 10.0 --install-dir "$HOME/.dotnet"
    rm -f "$script"
}

# Builds in silence, and keeps in $said what tell_failed_build then tells.
build() { said=$(dotnet build -nodeReuse:false -v quiet "$@" 2>&1); }

lacks_connection() { [[ $said == *NU1301* ]]; }

tell_failed_build() {
    if lacks_connection; then
        echo "The build could not fetch its libraries, as nuget.org was out of reach. Please connect this computer and start again."
    else
        printf '%s\n' "$said" "The build failed."
    fi
}

# Starts a virtual screen of a size such as 1280x720 and points DISPLAY at it. It closes when the script ends.
open_screen() {
    local told number
    exec {told}<> <(:)
    # Ctrl+C reaches all that the terminal started: the game still needs its screen to end.
    setsid Xvfb -displayfd "$told" -screen 0 "$1x24" +extension GLX -nolisten tcp -noreset >/dev/null 2>&1 &
    screen=$!
    trap 'kill "$screen" 2>/dev/null' EXIT
    read -r -t 30 -u "$told" number || { echo "The virtual screen did not start."; exit 1; }
    exec {told}>&-
    export DISPLAY=":$number"
    unset WAYLAND_DISPLAY

    # It ends with its screen. A window that opens before it is there never gets the focus.
    openbox >/dev/null 2>&1 &
    for _ in {1..100}; do xdotool get_num_desktops >/dev/null 2>&1 && break; sleep 0.05; done
}
